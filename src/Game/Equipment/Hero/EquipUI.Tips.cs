/*
 * Decides what a tap on a slot or a bag item opens, and carries out what the player picks in the
 * tips. Pieces go to `equipTipsSingle`, boxes to one of two box tips, and an empty slot narrows
 * the bag to its kind. The left button leads on to the smelter or the stove; the right one asks
 * the server to wear the piece, and `OnWorn` applies the reply. `CreateTips` has to run once
 * before any of this.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using ItemType = Zelk.Tables.ItemType;

namespace GameFramework;

/// <summary>What a tap on an item offers: to wear it, to work on it, to open it.</summary>
public sealed partial class EquipUI
{
    private const int AboveBars = 100;

    // The tutorial's step that has the player put something on.
    private const int WearStep = 5006;

    private OpenBoxUI openBoxTips = null!;
    private OpenBoxUI openSelectBoxTips = null!;
    private PropsEquipTips equipTipsSingle = null!;

    public PropsEquipTips EquipTipsSingle => equipTipsSingle;

    private void CreateTips()
    {
        equipTipsSingle.Event_OnLeftButton += EquipTipsCompare_Event_OnLeftButton;
        equipTipsSingle.Event_OnRightButton += EquipTipsCompare_Event_OnRightButton;
        openBoxTips.OpenBoxEvent += OpenBoxUI.OpenBoxTipsOnOpenBoxEvent;
        openSelectBoxTips.OpenBoxEvent += OpenBoxUI.OpenBoxTipsOnOpenBoxEvent;
        foreach (var tips in (SceneObject[])[equipTipsSingle.SceneObject, openBoxTips.SceneObject, openSelectBoxTips.SceneObject])
            TipsAddCanvas(tips);
    }

    // Tips cover the whole screen, the bars on top included.
    private static void TipsAddCanvas(SceneObject tips)
    {
        var canvas = tips.AddComponent<Canvas>();
        canvas.OverrideSorting = true;
        // Worked out once, at creation: with the bar's canvas at 20 the tips get 120, and without
        // that screen they get 100.
        canvas.SortingOrder = (UISystem.Get<PlayerInfoPropsUI>()?.UICanvas.SortingOrder ?? 0) + AboveBars;
    }

    private void CloseTips()
    {
        equipTipsSingle.OnClickCloseButton();
        openBoxTips.Hide();
        openSelectBoxTips.Hide();
    }

    private void OnClickWornEquip(EquipSlotItem slot)
    {
        curEquipType = slot.EquipType;
        if (slot.PropsData is { } piece) LoadTips(piece);
        else equipBag.ShowType(slot.EquipType);
    }

    /// <summary>
    /// Equipment is recognised by its class, boxes by `PropType`; any other item opens nothing.
    /// </summary>
    private void OnBagItemClickEvent(PropsBasicData item)
    {
        if (item is PropsEquipData piece) LoadTips(piece);
        else if (item.PropType == ItemType.Box) openBoxTips.Show(item.id);
        else if (item.PropType == ItemType.SelectBox) openSelectBoxTips.Show(item.id);
    }

    private void LoadTips(PropsEquipData piece)
    {
        equipTipsSingle.SceneObject.SetActive(true);
        equipTipsSingle.Show(piece, true);
    }

    private void EquipTipsCompare_Event_OnLeftButton(PropsEquipData piece)
    {
        equipTipsSingle.OnClickCloseButton();
        if (!piece.isWorn)
        {
            // Going through the button's own click runs the checks for a missing screen and a
            // locked module that `LeadTo` put there.
            smelterButton.OnClick.Invoke();
            return;
        }
        upgradeButton.OnClick.Invoke();
        // The click may have been turned down by a lock, so the piece's slot is chosen only if the
        // stove really opened.
        if (UISystem.IsOpen<StoveUI>()) UISystem.Get<StoveUI>()!.Choose(piece.EquipType);
    }

    private void EquipTipsCompare_Event_OnRightButton(PropsEquipData piece)
    {
        equipTipsSingle.OnClickCloseButton();
        // `EndLesson` runs before `OnWorn` and also after a refusal. It has to come first:
        // `OnWorn` moves the tutorial on, and once `CurrentStep` is no longer `WearStep` the block
        // over the screen would not be hidden. A piece already worn sends no request.
        if (!piece.isWorn) Requests.Ask<WearEquipResp>(new WearEquipReq { Id = piece.instanceID, Wear = true }, reply => OnWorn(piece.instanceID, reply), EndLesson);
        else EndLesson();
    }

    // Chosen no sooner: meanwhile screens choose for themselves, and a login makes new records.
    private void OnWorn(long instanceID, WearEquipResp reply)
    {
        // The record is looked up by ID when the reply arrives, and a piece that is gone leaves
        // the selection alone. Selecting comes before `WearEquip` because this screen's wear
        // handler reads the selection to decide about the preview, as `Celebrate` does to find the
        // slot.
        if (EquipModel.GetPropsByInstanceID(instanceID) is { } piece) EquipModel.SetSelectEquipData(piece, piece.EquipType);
        EquipModel.WearEquip(reply);
        if (reply.Wear) Celebrate();
        if (GuideSystem.CurrentStep == WearStep) GuideSystem.NextStep();
    }

    private void Celebrate()
    {
        if (EquipModel.CurSelectEquipData is { } worn) Array.Find(equipSlotItems, slot => slot.EquipType == worn.EquipType)?.Celebrate();
        SoundSystem.PlayOneShot("UI_Upgrade");
    }

    // Nothing can be tapped until the player has done what they were shown, or was refused.
    private static void EndLesson()
    {
        if (GuideSystem.CurrentStep == WearStep) FullScreenBlockUI.Hide();
    }
}
