/*
 * Decides what the hero screen offers for the shown hero and carries out the unlocking.
 * SetHeroUnlockButton swaps price and unlock button against the left and right buttons, depending
 * on ownership. UnlockHero compares the price with what the player has for gold, diamonds and
 * pieces before it asks the server, while eCoin goes through UserInfoModel.Buy. Both ways end in
 * HeroUnlockHandle. PriceOf turns an unlock type into item and count for display and check alike,
 * so the two agree.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;
using HeroUnlockType = Zelk.Tables.HeroUnlockType;

namespace GameFramework;

/// <summary>What a hero costs who isn't the player's yet.</summary>
public sealed partial class HeroUI
{
    private const int Gold = (int)Currency.Gold;
    private const int Diamond = (int)Currency.Diamond;

    private Label unlockMatCount = null!;
    private PropsCountItem unlockMatItem = null!;
    private SceneObject unlockRedDot = null!;
    private Button unlockButton = null!;

    private void SetHeroUnlockButton(HeroGameData hero)
    {
        // One answer feeds two dots: it lights the unlock button for a hero not yet owned, and the
        // left button for an owned one.
        var (isOwned, isReady) = (hero.HadOwned, HeroModel.GetHeroRedDot(hero));
        unlockRedDot.SetActive(!isOwned && isReady);
        leftRedDot.SetActive(isOwned && isReady);
        rightRedDot.SetActive(isOwned && hero == HeroModel.CurUseHeroGameData && HeroModel.GetHeroIsCanStarUp(hero));
        unlockButton.SceneObject.SetActive(!isOwned);
        unlockMatCount.SceneObject.SetActive(!isOwned);
        unlockMatItem.SceneObject.SetActive(!isOwned && PriceOf(hero) is { id: not 0 });
        leftButton.SceneObject.SetActive(isOwned);
        rightButton.SceneObject.SetActive(isOwned);
        // The hero in use gets another text because ChangeHero then opens the stars instead of
        // switching heroes.
        if (isOwned) TextSystem.SetText(rightButtonText, hero == HeroModel.CurUseHeroGameData ? 1090104 : 1090002);
        else if (hero.HeroUnlockType == HeroUnlockType.eChapter) unlockMatCount.Text = TextSystem.Format(1906001, hero.UnlockCost);
        else if (PriceOf(hero) is { id: not 0 } price) SetUnlockNeedMat(price.id, price.count);
        else unlockMatCount.Text = "";
    }

    private void SetUnlockNeedMat(int itemID, int needItemNum)
    {
        unlockMatItem.Data = new PropsCountData(itemID, 0);
        var owned = GameDataUtil.GetPropsCountByID(itemID);
        var isInWallet = itemID is Gold or Diamond;
        var needed = ColorDefine.Amount(needItemNum, owned >= needItemNum);
        // With 12 of 30 pieces the label reads "12/30"; for gold and diamonds it shows the price
        // alone.
        unlockMatCount.Text = isInWallet ? needed : $"<color=#A7E2FF>{owned}/</color>{needed}";
    }

    private void UnlockHero()
    {
        if (heroGameData is not { } hero) return;
        var price = PriceOf(hero);
        switch (hero.HeroUnlockType)
        {
            // The cases with a condition must stand before the request below. A price of 500 with
            // 300 gold stops here with a tip; with exactly 500 the condition is false and the
            // request goes out.
            case HeroUnlockType.eGold when UserInfoModel.Gold < price.count:
                TipsUIManager.ShowTipsByCodeType((int)ErrorCode.CostCoinNotEnough);
                break;
            case HeroUnlockType.eDiamond when UserInfoModel.Diamond < price.count:
                TipsUIManager.ShowTipsByCodeType((int)ErrorCode.CostDiamondNotEnough);
                break;
            case HeroUnlockType.eHeroPiece when !GameDataUtil.CheckPropsIsEnough(price.id, price.count):
                TipsUIManager.ShowPropsNotEnoughTips(price.id);
                break;
            case HeroUnlockType.eGold or HeroUnlockType.eDiamond or HeroUnlockType.eHeroPiece:
                NetworkSystem.Send(new HeroUnlockReq { Id = hero.ID }, HeroUnlockHandle);
                break;
            case HeroUnlockType.eCoin:
                UserInfoModel.Buy(new BuyParamIDs(new(price.id, price.count), GiftPriceType.Props, RechargeBuyType.hero, nameof(HeroUI), giftID: hero.ID), HeroUnlockHandle);
                break;
            // A hero won through a chapter has no price to pay, so the player gets a hint and the
            // screen closes.
            case HeroUnlockType.eChapter:
                TipsUIManager.ShowByTextID(1906002);
                Close();
                break;
        }
    }

    private static void HeroUnlockHandle(NetworkGameData data)
    {
        // Without a grant HeroModel stays untouched. The method is static and needs no open
        // screen, so a late answer still counts.
        if (!data.IsGranted()) return;
        HeroModel.UnlockHero(data.Message<HeroUnlockResp>().Hero);
    }

    // Item 0 for a hero who can't be bought.
    private static (int id, int count) PriceOf(HeroGameData hero) => hero.HeroUnlockType switch
    {
        HeroUnlockType.eGold => (Gold, hero.UnlockCost),
        HeroUnlockType.eDiamond => (Diamond, hero.UnlockCost),
        HeroUnlockType.eCoin or HeroUnlockType.eHeroPiece => (hero.ItemCost, hero.UnlockCost),
        _ => (0, 0),
    };
}
