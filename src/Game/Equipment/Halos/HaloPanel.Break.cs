/*
 * Draws the break-through side of the panel and buys the next level. HaloPanel calls CreateBreak
 * once and RefreshBreakPanel whenever this side is shown. All of it follows from
 * EquipModel.BreakHaloLevel: the row of that level gives the present values, the one after it the
 * coming values, the cost and the level each worn piece must have. A click checks cost and levels,
 * asks the server, stores the level it returns and redraws.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The break-through, level by level.</summary>
public sealed partial class HaloPanel
{
    private const string ValueColor = "#6BE36E";
    private const int AllEquipment = 1080108;
    private const int Condition = 1080519;
    private const int LevelsFirst = 1000094;

    private SceneObject canBreakObj = null!;
    private SceneObject maxBreakLevelObj = null!;
    private Button breakButton = null!;
    private Label breakCondition = null!;
    private Label breakLevel = null!;
    private Label curPercentAttr = null!;
    private Label curAttack = null!;
    private Label curHp = null!;
    private Label curDefend = null!;
    private Label nextPercentAttr = null!;
    private Label nextAttack = null!;
    private Label nextHp = null!;
    private Label nextDefend = null!;
    private SceneObject nextPercentPanelImage = null!;
    private SceneObject nextAttackImage = null!;
    private SceneObject nextHpPanelImage = null!;
    private SceneObject nextDefendImage = null!;
    private Image costItemIcon = null!;
    private Label costItemCount = null!;
    private SceneObject redDot = null!;
    private Shine breakShine = null!;

    /// <summary>
    /// Looked up anew at each reading, so it moves on as soon as the level changes. Null means that
    /// the top is reached.
    /// </summary>
    private static Equip_Break? NextBreak => EquipTables.Break(EquipModel.BreakHaloLevel + 1);

    private void CreateBreak() => breakButton.OnClick.AddListener(OnClickBreak);

    private void RefreshBreakPanel()
    {
        var (current, next) = (EquipTables.Break(EquipModel.BreakHaloLevel), NextBreak);
        canBreakObj.SetActive(next != null);
        maxBreakLevelObj.SetActive(next == null);
        breakLevel.SetText($"Lv.{EquipModel.BreakHaloLevel}");
        foreach (var frame in (SceneObject[])[nextPercentPanelImage, nextAttackImage, nextHpPanelImage, nextDefendImage])
            frame.SetActive(next != null);
        // At level 0 there is no row yet: the next one knows the names.
        if ((next ?? current) is not { } named) return;
        var worn = EquipModel.WornEquipDict;
        // At level 0 current is null, so the values show as 0 under the attribute names of the
        // first row.
        ShowValues(current, named, curPercentAttr, curAttack, curHp, curDefend);
        if (next == null)
        {
            // At the top the condition is told as met by all: with 6 pieces worn it gets 6 and 6.
            breakCondition.Text = TextSystem.Format(Condition, named.UpCondition, worn.Count, worn.Count);
            redDot.SetActive(false);
            return;
        }
        ShowValues(next, next, nextPercentAttr, nextAttack, nextHp, nextDefend);
        // If level 20 is needed and the worn pieces have 25, 20 and 18, two of three are ready.
        var ready = worn.Values.Count(piece => piece.Level >= next.UpCondition);
        breakCondition.Text = TextSystem.Format(Condition, next.UpCondition, ready, worn.Count);
        var have = GameDataUtil.GetPropsCountByID(next.PropID);
        costItemIcon.Sprite = SpriteAtlasSystem.GetProps(next.PropID);
        costItemCount.Text = $"<color={ValueColor}>{ColorDefine.Amount(have, have >= next.PropNum)}</color>/{next.PropNum}";
        // The dot asks for the same two things as OnClickBreak, the cost and the level of all worn
        // pieces. Change them together, or the dot will promise what a click refuses.
        redDot.SetActive(have >= next.PropNum && ready == worn.Count);
    }

    /// <summary>
    /// The numbers come from row and may be missing, the attributes from named, which must be
    /// there. Pass the same row twice when it exists.
    /// </summary>
    private static void ShowValues(Equip_Break? row, Equip_Break named, Label percent, Label attack, Label health, Label defence)
    {
        percent.Text = $"{TextSystem.GetText(AllEquipment)}<color={ValueColor}>{(row == null ? "0" : AttributeText.Percent(row.UpNum / AttributeData.PERCENT_BASE))}</color>";
        attack.Text = Line(named.Type1, row?.Num1 ?? 0);
        health.Text = Line(named.Type2, row?.Num2 ?? 0);
        defence.Text = Line(named.Type3, row?.Num3 ?? 0);

        // Every piece whose level brings the attribute gets it.
        static string Line(int attribute, int value)
        {
            // Counts the table's level 1 rows with this attribute, not the pieces worn. A value of
            // 50 with two such rows shows as +100.
            var pieces = TableDataSystem.GetAllEquip_Upgrade().Count(row => row.Level == 1 && row.AttriType1 == attribute);
            return $"{AttributeData.GetOne(attribute, value)?.displayName} <color={ValueColor}>+{value * pieces}</color>";
        }
    }

    private void OnClickBreak()
    {
        if (NextBreak is { } next)
        {
            // The cost comes first, so a player who lacks both cost and levels is told about the
            // cost.
            if (!GameDataUtil.CheckPropsIsEnough(next.PropID, next.PropNum))
            {
                TipsUIManager.ShowPropsNotEnoughTips(next.PropID);
                return;
            }
            if (EquipModel.WornEquipDict.Values.Any(piece => piece.Level < next.UpCondition))
            {
                TipsUIManager.ShowTipsByTextID(LevelsFirst);
                return;
            }
        }
        Requests.Ask<EquipBreakResp>(new EquipBreakReq(), reply =>
        {
            // The level is taken from the reply, not counted up here, and must be stored before
            // the redraw that reads it.
            EquipModel.SetEquipBreakLevel(reply.BreakHaloLevel);
            RefreshBreakPanel();
            breakShine.Play();
            SoundSystem.PlayOneShot("Jingle_LevelUp");
        });
    }
}
