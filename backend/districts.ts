/**
 * The order matters: dictionaries.ts makes each place a code.
 */
export const districts = ['城东区', '滨河区', '城北区', '古城区', '高新区', '临湖区', '南苑区']
