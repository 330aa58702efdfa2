/*
 * Supplies the parts that forms for life services share: blank values, checks, contact rows and,
 * through `useLifeService`, the price rows and the fields to send. The pricing method steers much
 * of it: it decides whether a price is demanded, which row shows it and which unit stands behind
 * it.
 */
import type { Numeric } from '@/common/records'
import type { FormRow } from '@/components/form/rows'
import type { Check, Form } from '@/components/form/useForm'
import { negotiable, Scope } from '@/services/local'
import { useEntries } from '../choices'
import { priceUnit } from '../posts'
import { areaCheck, blankPost, phoneChecks, useCategory, usePosition } from './fields'

/** What an offer and a request have in common. */
export const blankLifeService = () => ({
  ...blankPost(),
  price: '',
  pricingMethod: '',
  contactPerson: '',
  category: '' as Numeric,
})
type Values = ReturnType<typeof blankLifeService>

const isNegotiable = (values: Values) => Number(values.pricingMethod) === negotiable

/**
 * Empty text fails both the check for presence and the one for length, so presence stands first
 * with the simpler message. With the default of 1 the title's length check adds nothing; a form
 * that passes 4 refuses a title of three characters.
 */
export const lifeChecks = (shortestTitle = 1): Check<Values>[] => [
  ['price', values => isNegotiable(values) || values.price, '请输入价格'],
  ['description', values => values.description, '请输入描述'],
  ['description', values => values.description.length >= 10, '描述至少10个字'],
  ['title', values => values.title, '请输入标题'],
  ['title', values => values.title.length >= shortestTitle, `标题至少${shortestTitle}个字`],
  ['contactPerson', values => values.contactPerson, '请输入联系人'],
  ['contactPerson', values => values.contactPerson.length >= 2, '联系人至少2个字'],
  ...phoneChecks,
  areaCheck,
  ['pricingMethod', values => values.pricingMethod, '请选择计价方式'],
]
export const categoryCheck: Check<Values> = ['categoryStr', values => values.category, '请选择行业类别']

/**
 * The minimum lengths in these placeholders repeat the numbers in `lifeChecks`; change them
 * together.
 */
export const contactRows: FormRow<Values>[] = [
  { key: 'description', label: '描述', kind: 'long', max: 400, placeholder: '至少输入10个字' },
  { key: 'contactPerson', label: '联系人', placeholder: '至少输入2个字', autocomplete: 'name' },
  { key: 'contactPhone', label: '手机号', kind: 'phone', placeholder: '请输入手机号' },
]

export function useLifeService(form: Pick<Form<Values>, 'values' | 'fill'>, category: number) {
  const { values } = form
  const methods = useEntries('valuation_type')
  // This object is still empty here and is filled once the phone is located. `sentFields` spreads
  // it only when called, so a copy made now would lose the position.
  const position = usePosition()

  // A function, so that each call reads the current method. Method 2 puts "元 / 平米" behind the
  // price; with none chosen `priceUnit` finds nothing and the unit is left out.
  function priceRows(): FormRow<Values>[] {
    const unit = priceUnit(values.pricingMethod)
    return [
      { key: 'pricingMethod', label: '计价方式', kind: 'chips', ...methods.row },
      isNegotiable(values)
        ? { key: 'price', label: '价格', kind: 'shown', placeholder: '面谈', text: () => '面谈' }
        : { key: 'price', label: '价格', kind: 'number', placeholder: '请输入价格', end: unit && `元 / ${unit}` },
    ]
  }

  /** Stands over the form's own values in what is sent. */
  const sentFields = () => ({
    ...position,
    pricingMethod: methods.entryOf(values.pricingMethod)?.sequence ?? '',
    contactPersonName: values.contactPerson,
    categoryType: Scope.life,
  })

  // `useCategory` runs once, here: it starts the preset and returns the function that asks for
  // another category.
  return { priceRows, sentFields, chooseCategory: useCategory(form, category) }
}
