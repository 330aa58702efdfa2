/*
 * Sets up linting as a list of entries, of which a later one overrides an earlier one for the
 * files both match. When a rule is set again, its new options replace the old ones and are not
 * merged with them, so the order of entries matters. The selectors in lasting become bans on
 * unguarded waiting in pages and components.
 */
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import { circles, floors, ids, styles } from './tools/houseRules.js'

/**
 * The null exception lets == null stand, which tests for null and undefined at once. An unused
 * variable or argument passes when its name starts with an underscore.
 */
const style = {
  'no-console': ['error', { allow: ['info', 'debug', 'warn', 'error'] }],
  eqeqeq: ['error', 'always', { null: 'ignore' }],
  'prefer-const': 'error',
  'no-restricted-globals': ['error', 'event', 'name'],
  '@typescript-eslint/no-unused-expressions': 'off',
  '@typescript-eslint/no-unused-vars': ['error', { varsIgnorePattern: '^_', argsIgnorePattern: '^_' }],
}

/** What comes in its own time, where nothing keeps in mind for which page. `() => import(…)` only names code for later. */
const bare = ['*', 'ArrowFunctionExpression > *', 'CallExpression > MemberExpression > *']
  .map(wrapped => `:not(CallExpression[callee.name=/^(askedHere|during)$/] > ${wrapped})`)
  .join('')
/**
 * Each selector ends in the exclusions from bare, so during(new Promise(…)), during(() =>
 * blob.text()) and during(import('./a').then(use)) pass, while a plain await new Promise(…) is
 * reported. The last one asks for calls without arguments, so a method that happens to be called
 * text but takes a value isn't caught.
 */
const lasting = [
  `:not(ArrowFunctionExpression) > ImportExpression${bare}`,
  `NewExpression[callee.name=Promise]${bare}`,
  `CallExpression[callee.name=createImageBitmap]${bare}`,
  `CallExpression[callee.property.name=/^(arrayBuffer|blob|decode|text)$/][arguments.length=0]${bare}`,
]

/**
 * The entry for backend, tools and tests has to follow the one that spreads style, or console.log
 * would be reported there again. AwaitExpression:not(:function *) matches an await outside any
 * function.
 */
export default ts.config(
  { ignores: ['dist*', 'node_modules', 'shots', 'public', 'src/components.d.ts'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/essential'],
  {
    files: ['**/*.{ts,vue}'],
    languageOptions: { parserOptions: { parser: ts.parser } },
    rules: {
      ...style,
      'vue/multi-word-component-names': 'off',
      'vue/no-mutating-props': 'off',
      'vue/v-bind-style': ['error', 'shorthand', { sameNameShorthand: 'always' }],
    },
  },
  { files: ['backend/**', 'tools/**', 'tests/**'], rules: { 'no-console': 'off' } },
  { files: ['src/areas/*/pages/**/*.vue'], rules: { 'vue/enforce-style-attribute': 'error' } },
  {
    files: ['{src,backend}/**/*.{ts,vue}'],
    ignores: ['**/*.test.ts'],
    plugins: { house: { rules: { floors, circles, ids, styles } } },
    rules: { 'house/floors': 'error', 'house/circles': 'error', 'house/styles': 'error' },
  },
  {
    files: ['src/{areas,components,store}/**/*.{ts,vue}'],
    ignores: ['**/*.test.ts'],
    rules: { 'house/ids': 'error' },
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
      'no-restricted-syntax': [
        'error',
        ...lasting.map(selector => ({
          selector,
          message: 'What follows would run for whichever page is in front by then: wrap it in during or askedHere',
        })),
        {
          selector: 'AwaitExpression:not(:function *)',
          message: 'The page would stay empty: let a block such as LoadedRecord load it, or await in a function',
        },
      ],
    },
  },
)
