/*
 * Joins eight themed lists of articles into one array, in fixed order, with the rough texts last.
 */
import { care } from './care'
import { craft } from './craft'
import { culture } from './culture'
import { guides } from './guides'
import { health } from './health'
import { rights } from './rights'
import { rough } from './rough'
import { warmth } from './warmth'

export const articles = [...warmth, ...rights, ...health, ...craft, ...culture, ...guides, ...care, ...rough]
