/*
 * Checks that calls naming one member's data answer 403 to another member and 0 to the owner.
 */
import { expect, test } from 'vitest'
import { openBackend } from '../../testing'

test("nobody reads another member's records, claims in their name or deletes their report", async () => {
  const { as } = openBackend()
  const [owner, other] = [await as('13800002046'), await as('13800002015')]
  const report = await owner.post<string>('/api/medical/CompensatePutReport/btnPutReportAppPDF', { id: '8001' })
  // Deleting the report stands last, because the owner's successful call removes it.
  const calls = {
    'tCompensatePutApp/queryPageByApply': { idCard: owner.idCard },
    'tCompensatePut/queryById/': { id: '8001' },
    'tYbCompensatePut/getCompentPutRecords': { id: '8001' },
    'tYbCompensatePut/IsMemberOrInsuredUser': { SFZH: owner.idCard },
    'tChronic/queryByIdCard': { SFZH: owner.idCard },
    'tCompensateBill/queryBillRecords': { compensatePutId: '8101' },
    'CompensatePutReport/btnPutReportAppPDF': { id: '8001' },
    'CompensatePutReport/btnDelReportAppPDF': { fileName: report.data.split('/').at(-1) },
  }
  for (const [path, fields] of Object.entries(calls)) {
    // The other member goes first, while the data is still there; the owner's success with the
    // same fields then shows that the refusal was about the person, not a malformed request.
    expect((await other.post(`/api/medical/${path}`, fields)).code, path).toBe(403)
    expect((await owner.post(`/api/medical/${path}`, fields)).code, path).toBe(0)
  }
  expect((await other.post('/api/medical/tChronic/add', { id: '8101' })).code).toBe(403)
})
