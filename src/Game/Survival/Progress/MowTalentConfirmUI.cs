/*
 * Shows a talent's effect together with either its price and a confirm button or the reason it is
 * locked. SetContent must be called after the window is shown, as it fills every text and keeps
 * the id and callback. Confirming closes the window and hands the id to the callback, which does
 * the actual learning.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What a talent does, and its price or why it is locked.</summary>
public sealed class MowTalentConfirmUI : BaseUI
{
    private const int Special = 2;
    private const int OthersFirst = 1060550;
    private const int LevelNeeded = 1060551;

    private Label title = null!;
    private Label content = null!;
    private Label costValue = null!;
    private Label lockTipText = null!;
    private Button closeBtn = null!;
    private Button yesBtn = null!;
    private Button blackBtn = null!;
    private Image propIcon = null!;
    private int id;
    private Action<int>? cb;

    public override void OnCreate()
    {
        closeBtn.OnClick.AddListener(Close);
        blackBtn.OnClick.AddListener(Close);
        yesBtn.OnClick.AddListener(OnYesBtnClick);
    }

    public void SetContent(MowTalentData data, Action<int>? callback)
    {
        (id, cb) = (data.Id, callback);
        if (!TableDataSystem.TryGetSingleMowTalentTableData(id, out var row)) return;
        var isSpecial = row.Type == Special;
        // State 0 is the locked one; it decides between the tip and the price with its button.
        var isLocked = data.State == 0;
        title.Text = TextSystem.GetText(row.NameTextID);
        // A special talent is described by its multiplier, a normal one by the amount it adds.
        content.Text = TextSystem.Format(row.DesTextID, isSpecial ? row.Multiply : row.Attribute.count);
        // A level that is too low is named first, with the next text id, 1060552, for special
        // talents. A special talent whose level is reached asks for the others first.
        lockTipText.Text = !isLocked ? ""
            : UserInfoModel.Level < row.Level ? TextSystem.GetText(isSpecial ? LevelNeeded + 1 : LevelNeeded)
            : isSpecial ? TextSystem.GetText(OthersFirst)
            : "";
        lockTipText.SceneObject.SetActive(isLocked);
        yesBtn.SceneObject.SetActive(!isLocked);
        costValue.SceneObject.SetActive(!isLocked);
        propIcon.SceneObject.SetActive(!isLocked);
        propIcon.Sprite = SpriteAtlasSystem.GetProps(row.Cost.id);
        // Owning 3 where 5 are needed gives 3/5, with just the 3 coloured.
        var color = GameDataUtil.CheckPropsIsEnough(row.Cost.id, row.Cost.count) ? "#1FD8A1" : "#A63032";
        costValue.Text = $"<color={color}>{GameDataUtil.GetPropsCountByID(row.Cost.id)}</color>/{row.Cost.count}";
    }

    private void OnYesBtnClick()
    {
        Close();
        cb?.Invoke(id);
    }
}
