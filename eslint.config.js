import { dirname, relative, resolve, sep } from 'node:path'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/** From the top floor down: what stands on a floor may import from lower ones only. */
const floors = ['areas', 'components', 'session', 'store', 'services', 'common', 'kit']
const src = resolve(import.meta.dirname, 'src')

/** The floor and, for an area, its name. */
const placeOf = file => relative(src, file).split(sep)

const floorsRule = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      up: '{{from}} may not import from {{to}}: imports run downwards',
      area: 'An area never imports another area: what two areas need moves down',
    },
  },
  create(context) {
    const [from, fromArea] = placeOf(context.filename)
    const check = node => {
      const path = node.source?.value
      if (typeof path !== 'string' || !/^[.@]\/?|^\.\./.test(path) || !floors.includes(from)) return
      const target = path.startsWith('@/')
        ? resolve(src, path.slice(2))
        : path.startsWith('.')
          ? resolve(dirname(context.filename), path)
          : undefined
      if (!target) return
      const [to, toArea] = placeOf(target)
      if (floors.indexOf(to) < floors.indexOf(from) && floors.includes(to))
        context.report({ node, messageId: 'up', data: { from, to } })
      else if (from === 'areas' && to === 'areas' && fromArea !== toArea && fromArea !== 'index.ts')
        context.report({ node, messageId: 'area' })
    }
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    }
  },
}

const style = {
  'no-console': ['error', { allow: ['info', 'debug', 'warn', 'error'] }],
  eqeqeq: ['error', 'always', { null: 'ignore' }],
  'prefer-const': 'error',
  'no-restricted-globals': ['error', 'event', 'name'],
  '@typescript-eslint/no-unused-expressions': 'off',
  '@typescript-eslint/no-unused-vars': ['error', { varsIgnorePattern: '^_', argsIgnorePattern: '^_' }],
}

export default ts.config(
  { ignores: ['dist*', 'node_modules', 'shots', 'public', 'src/components.d.ts'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/essential'],
  {
    files: ['**/*.{ts,vue}'],
    languageOptions: { parserOptions: { parser: ts.parser } },
    rules: { ...style, 'vue/multi-word-component-names': 'off', 'vue/no-mutating-props': 'off' },
  },
  { files: ['backend/**', 'tools/**', 'tests/**'], rules: { 'no-console': 'off' } },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['**/*.test.ts'],
    plugins: { house: { rules: { floors: floorsRule } } },
    rules: { 'house/floors': 'error' },
  },
  {
    ignores: ['**/*.test.ts'],
    files: ['src/areas/**/*.{ts,vue}', 'src/components/**/*.{ts,vue}'],
    rules: {
      'no-restricted-globals': [
        'error',
        ...['fetch', 'localStorage', 'sessionStorage', 'XMLHttpRequest', 'location', 'history', 'alert', 'confirm'].map(
          name => ({ name, message: 'Pages reach the phone through @/kit and the back-end through @/services' }),
        ),
      ],
    },
  },
)
