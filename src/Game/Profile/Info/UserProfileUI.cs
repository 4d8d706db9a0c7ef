/*
 * Shows another player's card, equipment and hero. OnShow hides the top bars and sets up the hero
 * view, and OnHide brings the bars back and turns the hero camera off. The content comes through
 * SetUserInfo, which keeps the user so that ShowFacts can write the translated lines again after a
 * change of language. A tap on a worn piece opens one tips panel, made on first use and then
 * reused for every slot.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Platform;
using Zelk.Templates;
using EquipType = Zelk.Tables.EquipType;

namespace GameFramework;

/// <summary>Another player's profile: who they are, what they wear, and their hero to look at. Whoever shows it fills it.</summary>
public sealed class UserProfileUI : BaseUI
{
    private const float PreviewScale = 1.1f;
    private const float FootDistance = 15;
    private const int TipsAbove = 100;

    private RawImage heroInUIImage = null!;
    private ProfileCard card = null!;
    private Button copyPlayerIDButton = null!;
    private Button backwardButton = null!;
    private Transform equipParentTrans = null!;
    private readonly List<ProfileEquipSlot> equipSlotItems = [];
    private PropsEquipTips? equipTipsSingle;
    private UserBaseInfo? user;

    public override void OnCreate()
    {
        backwardButton.OnClick.AddListener(Close);
        copyPlayerIDButton.OnClick.AddListener(() =>
        {
            // Without a user the interpolation gives an empty text, not an error.
            Application.WriteClipboard($"{user?.RoleId}");
            TipsUIManager.ShowByTextID(1160057);
        });
        heroInUIImage.TurnHeroByFinger();
        // The order of the slots in this list decides which equipment type each one shows.
        // Inactive slots are included, since leaving one out would shift the types of those after
        // it.
        equipParentTrans.SceneObject.GetComponentsInTree(equipSlotItems, includeInactive: true);
        foreach (var slot in equipSlotItems)
            slot.Event_OnClick += ShowTips;
    }

    public override void OnShow()
    {
        TopBars.Hide();
        heroInUIImage.ShowHero(PreviewScale, -FootDistance);
    }

    public override void OnHide()
    {
        TopBars.Revert();
        HeroInUI.instance.OrNull()?.SetCameraVisible(false);
        equipTipsSingle?.SceneObject.SetActive(false);
    }

    public override void OnLanguageChange() => ShowFacts();

    public void SetUserInfo(UserBaseInfo userInfo, int heroID, IReadOnlyList<ItemEquip> equips)
    {
        user = userInfo;
        card.ShowAvatar(UserInfoModel.GetAvatarGameData(userInfo.HeadId), UserInfoModel.GetAvatarFrameGameData(userInfo.HeadFrameId));
        card.ShowName(userInfo.Name);
        // A level without a positive requirement counts as needing 1, which is also what the text
        // then shows after the slash.
        card.ShowExperience(userInfo.LevelExp, Math.Max(TableDataSystem.GetCharacterLevelExp(userInfo.Level), 1));
        ShowFacts();
        // Types start at 1 and the list at 0, so slot 0 shows type 1 and slot 3 shows type 4. A
        // type without a piece passes null, and the slot shows only its sign.
        for (var i = 0; i < equipSlotItems.Count; i++)
            equipSlotItems[i].Show((EquipType)(i + 1), equips.FirstOrDefault(piece => TypeOf(piece) == (EquipType)(i + 1)));
        // Without a weapon, the hero is refreshed with weapon id 0.
        var weapon = equips.LastOrDefault(static piece => TypeOf(piece) == EquipType.Weapon);
        HeroInUI.instance.OrNull()?.RefreshAll(heroID, weapon?.ItemId ?? 0, 0, 0);
    }

    /// <summary>
    /// A piece that the table doesn't know has no type. Null equals no slot's type, so such a piece
    /// isn't shown.
    /// </summary>
    private static EquipType? TypeOf(ItemEquip piece) => TableDataSystem.GetSingleProps_Props(piece.ItemId)?.EquipType;

    private void ShowFacts()
    {
        // A change of language can come before SetUserInfo, when there is nothing to write yet.
        if (user != null) card.ShowFacts(user.Level, user.RoleId, LoginModel.GetServerInfo(user.ServerId)?.serverName ?? "");
    }

    private void ShowTips(PropsEquipData data)
    {
        if (equipTipsSingle == null)
        {
            // If the asset can't be loaded, the tap has no effect. The field stays null, so the
            // next tap tries again.
            if (AssetSystem.Load<SceneObject>(nameof(PropsEquipTips))?.Clone(Transform) is not { } made) return;
            // The tips get a sorting order of their own on this screen's layer: with the screen at
            // 200 they are drawn at 300.
            var canvas = made.GetComponent<Canvas>() ?? made.AddComponent<Canvas>();
            (canvas.SortingLayer, canvas.SortingOrder) = (UICanvas.SortingLayer, UICanvas.SortingOrder + TipsAbove);
            equipTipsSingle = made.GetComponent<PropsEquipTips>();
        }
        equipTipsSingle!.SceneObject.SetActive(true);
        equipTipsSingle.Show(data, true);
    }
}
