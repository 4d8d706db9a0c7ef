/*
 * Handles spare equipment in the smelter, for combining, resetting and recycling alike.
 * `OnSelectEquipByQuality` fills `allEquipDatas` with what fits `operateType` and the quality; a
 * tap moves a piece in or out of `selectEquipDatas`, and `ShowChosenEquipment` then updates the
 * icons, the count and the readiness. The three actions send the IDs of the chosen pieces and call
 * `Succeed` once the server grants them. `CreateEquipment` must have run before the list is
 * filled.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Spare equipment: what is listed, what is chosen, and what becomes of it.</summary>
public sealed partial class SmelterUI
{
    private const int EveryQuality = 3;
    private const int NotTheSameKind = 1000199;
    private const int NothingToCombine = 1080623;
    private const int CombineCountNotEnough = 2037;

    // From the best to all, each with its quality's colour.
    private static readonly (int Text, string Color)[] qualityOptions = [(1080607, "#6DB7FF"), (1080606, "#5FE3B5"), (1080605, "#E4E4F0"), (1080615, "#E4E4F0")];

    /// <summary>
    /// The list's row number is the index in here, so a change must be followed by a refresh with
    /// the new count.
    /// </summary>
    private readonly List<PropsEquipData> allEquipDatas = [];
    private readonly List<PropsEquipData> selectEquipDatas = [];
    private SelectEquipItem selectCombineEquip = null!;
    private SelectEquipItem targetCombineEquip = null!;
    private SelectEquipItem resetEquip = null!;
    private Label costEquipCombineCount = null!;
    private Dropdown equipDropList = null!;
    private ListView equipList = null!;
    private SceneObject noEquipment = null!;

    private void CreateEquipment()
    {
        equipDropList.OnValueChanged.AddListener(OnSelectEquipByQuality);
        equipList.Event_OnCreateScrollViewItem += row => row.GetComponent<SelectEquipItem>()!.Event_OnClickProps += EventOnClickEquip;
        equipList.Event_OnRefreshScrollViewItem += EquipListRefresh;
        foreach (var icon in (SelectEquipItem[])[selectCombineEquip, targetCombineEquip, resetEquip])
            icon.Event_OnClickProps += static icon => SmallTips.SetPropsInfo(icon.Data!.id, icon.Rectangle);
    }

    private void SetQualityOptions() =>
        equipDropList.SetOptions(qualityOptions.Select(static option => new DropdownOption($"<color={option.Color}>{TextSystem.GetText(option.Text)}</color>")));

    /// <summary>
    /// Leaves the listed pieces as they are; with nothing chosen the icons empty, the count reads
    /// "0/0" and nothing is ready.
    /// </summary>
    private void ClearEquipment()
    {
        selectEquipDatas.Clear();
        ShowChosenEquipment(null);
    }

    /// <param name="index">Rare and better, fine, common, or every quality.</param>
    private void OnSelectEquipByQuality(int index)
    {
        // Turns the option's place into a quality: 0 gives 3, which takes 3 and above; 1 gives 2;
        // 2 gives 1; 3 gives 0, which takes all. `qualityOptions` has to keep that order. Pieces
        // chosen earlier stay chosen even when the new quality no longer lists them.
        var quality = EveryQuality - index;
        allEquipDatas.Clear();
        allEquipDatas.AddRange(EquipModel.EquipDataList.Where(piece => !piece.isWorn
            && (quality == 0 || (quality == 3 ? piece.Quality >= 3 : piece.Quality == quality))
            && operateType switch
            {
                SmelterOperateType.eEquipCombine => piece.CanCombine,
                SmelterOperateType.eEquipReset => piece.CanReset,
                SmelterOperateType.eEquipRecycle => piece.CanRecycle,
                _ => false,
            }));
        equipList.Refresh(allEquipDatas.Count, true);
        noEquipment.SetActive(allEquipDatas.Count == 0);
    }

    private void EquipListRefresh(SceneObject row, int index)
    {
        var (item, piece) = (row.GetComponent<SelectEquipItem>()!, allEquipDatas[index]);
        item.Data = piece;
        var isChosen = selectEquipDatas.Contains(piece);
        item.SetSelected(isChosen);
        var isCombining = operateType == SmelterOperateType.eEquipCombine;
        // Once a first piece is chosen for combining, rows that can't join it are covered.
        var isCovered = isCombining && selectEquipDatas is [var first, ..] && !GoTogether(first, piece);
        item.SetCovered(isCovered);
        // The dot invites to a combination that can be completed from this list, so chosen and
        // covered rows go without it.
        row.FindChild("RedDot")?.SetActive(isCombining && !isCovered && !isChosen && HasEnoughOf(piece));
    }

    private void EventOnClickEquip(SelectEquipItem row)
    {
        var piece = row.Data!;
        // A tap on a chosen piece takes it out. Otherwise `Choose` decides, and after its refusal
        // nothing is redrawn or asked.
        if (!selectEquipDatas.Remove(piece) && !Choose(piece)) return;
        ShowChosenEquipment(piece);
        equipList.Refresh(allEquipDatas.Count);
        AskForPreview();
    }

    private bool Choose(PropsEquipData piece)
    {
        // Resetting works on one piece, so a new choice replaces the old one; recycling takes any
        // number.
        if (operateType == SmelterOperateType.eEquipReset) selectEquipDatas.Clear();
        if (operateType == SmelterOperateType.eEquipCombine && selectEquipDatas is [var first, ..])
        {
            // Compared before the kinds: with a `ComNum` of 3 and three chosen, a further tap is
            // refused without a message. A piece without a recipe passes this test, since
            // comparing with null is false, and fails the next.
            if (selectEquipDatas.Count >= piece.PropsCombineTableData?.ComNum) return false;
            if (!GoTogether(first, piece))
            {
                TipsUIManager.ShowByTextID(NotTheSameKind);
                return false;
            }
        }
        selectEquipDatas.Add(piece);
        return true;
    }

    private void ShowChosenEquipment(PropsEquipData? tapped)
    {
        var count = selectEquipDatas.Count;
        // The tapped piece names the recipe even if the tap has just removed it, because the
        // remaining pieces share its `ComId`. With none left there is no recipe.
        var row = count > 0 ? tapped?.PropsCombineTableData : null;
        var isCombining = operateType == SmelterOperateType.eEquipCombine;
        selectCombineEquip.Data = isCombining && count > 0 ? tapped : null;
        targetCombineEquip.Data = isCombining && row != null ? new PropsEquipData(row.ObjectId, 1) : null;
        costEquipCombineCount.Text = $"{count}/{row?.ComNum ?? 0}";
        resetEquip.Data = operateType == SmelterOperateType.eEquipReset && count > 0 ? selectEquipDatas[0] : null;
        // Combining needs the exact number: two of three shows "2/3" and isn't ready. The other
        // kinds of work need at least one piece.
        ShowReady(isCombining ? row != null && count == row.ComNum : count > 0);
    }

    private void CombineEquipment()
    {
        // The first chosen piece supplies the recipe, and the count is compared again before
        // anything is sent; a wrong count, zero included, brings the notice.
        if (selectEquipDatas is [{ PropsCombineTableData: { } row }, ..] && selectEquipDatas.Count == row.ComNum)
            Requests.Ask<EquipCombineResp>(new EquipCombineReq { Equips = { Chosen } }, _ => Succeed());
        else TipsUIManager.ShowTipsByCodeType(CombineCountNotEnough);
    }

    private void OnClickOnceBtn()
    {
        // Names no pieces in the request; the check beforehand looks for any listed piece with
        // enough of its own `id`.
        if (allEquipDatas.Exists(HasEnoughOf)) Requests.Ask<EquipCombineResp>(new EquipCombineReq { CombType = 1 }, _ => Succeed());
        else TipsUIManager.ShowByTextID(NothingToCombine);
    }

    private void ResetEquipment()
    {
        if (selectEquipDatas is not [var piece, ..]) return;
        Requests.Ask<EquipResetResp>(new EquipResetReq { Id = piece.instanceID }, reply =>
        {
            // The reply's ID is looked up among the local pieces; if it isn't found, the reset is
            // not announced, but `Succeed` still runs.
            if (EquipModel.GetPropsByInstanceID(reply.Equip.Id) is { } reset) EquipModel.OnEquipReset(reset);
            Succeed();
        });
    }

    private void RecycleEquipment()
    {
        if (selectEquipDatas.Count > 0) Requests.Ask<EquipResolveResp>(new EquipResolveReq { Id = { Chosen } }, _ => Succeed());
    }

    /// <summary>
    /// Evaluated when read: the request copies the IDs while it is being built, so later taps don't
    /// change what was sent.
    /// </summary>
    private IEnumerable<long> Chosen => selectEquipDatas.Select(static piece => piece.instanceID);

    /// <summary>
    /// Counts the piece itself: a `ComNum` of 3 needs two more spare ones with the same `id` in the
    /// list. This is narrower than `GoTogether`, which compares `ComId`.
    /// </summary>
    private bool HasEnoughOf(PropsEquipData piece) =>
        piece is { IsSpare: true, PropsCombineTableData: { } row } && allEquipDatas.Count(other => other.id == piece.id && other.IsSpare) >= row.ComNum;

    /// <summary>
    /// False if either piece has no recipe.
    /// </summary>
    private static bool GoTogether(PropsEquipData first, PropsEquipData piece) =>
        first.PropsCombineTableData is { } row && piece.PropsCombineTableData?.ComId == row.ComId;
}
