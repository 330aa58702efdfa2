import { serve } from './serve'

const { url } = await serve({
  port: Number(process.env.PORT ?? 5180),
  host: process.env.HOST,
  dev: process.argv.includes('--dev'),
})
console.log(`Velmora: ${url}`)
