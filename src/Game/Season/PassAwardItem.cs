/*
 * Shows one level of the season's path and sends the claim for the reward that is tapped. Refresh
 * loads the level's row and its receive state into fields, which the click handlers from OnCreated
 * read later. A handler returns true when the tap should only explain the reward, and false when
 * it has dealt with the tap itself. Claiming changes nothing on the item; the icons follow at the
 * next Refresh.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A level of the season's path: a free reward, one for a video, and one for who unlocked more.</summary>
public sealed class PassAwardItem : ListViewItem
{
    private const int Free = 1;
    private const int ForVideo = 2;
    private const int Bought = 3;
    private const int LevelText = 1300011;
    private const int LockedText = 1300023;

    private Image bg = null!;
    private Label lvTxt = null!;
    private PropsRewardItem freeReward = null!;
    private PropsRewardItem adReward = null!;
    private PropsRewardItem moneyReward = null!;
    private Image levelSlider = null!;
    private BattlePassRewardTableData? row;
    private BattlePassRewardProtocal? state;

    /// <summary>
    /// False while there is no row, so Explains stops a tap before a handler gets to use the row.
    /// </summary>
    private bool isSatifyReceive => row != null && SeasonPassModel.mPassportLv >= row.Lv;

    public void Refresh(int level)
    {
        row = TableDataSystem.GetCurLevelPassRewardTableData(level);
        if (row == null) return;
        // Without a state none of the three rewards counts as received.
        state = SeasonPassModel.GetPassAwardReceiveStateDataByID(row.ID);
        bg.Sprite = SpriteAtlasSystem.GetSeasonPass(level == SeasonPassModel.mPassportLv ? "T_BackGround_Item_TongXingZheng2" : "T_BackGround_Item_TongXingZheng1");
        lvTxt.Text = TextSystem.Format(LevelText, level);
        Show(freeReward, row.RewardFree, state?.HasReceive);
        Show(adReward, row.RewardAD, state?.AdHasReceive);
        Show(moneyReward, row.RewardBP, state?.SpHasReceive);
        adReward.RefreshAdTip(true);
        // At pass level 7 with 30 of 100 experience, levels up to 7 are full, level 8 is at 0.3
        // and level 9 is empty. The cast keeps the division from being done in whole numbers.
        levelSlider.FillAmount = isSatifyReceive ? 1 : level == SeasonPassModel.mPassportLv + 1 ? (float)SeasonPassModel.mPassportExp / row.ActivityExp : 0;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Claim returns false, so the result is true only when Explains was.
        freeReward.Event_OnItemClick += _ => Explains(state?.HasReceive) || Claim(Free);
        adReward.Event_OnItemClick += _ =>
        {
            if (Explains(state?.AdHasReceive)) return true;
            // Copied before the video starts, because Refresh may give this item another level
            // while it plays.
            var id = row!.ID;
            MovieModel.StartMoviePlay(isWatched =>
            {
                if (isWatched) NetworkSystem.Send(new BattlePassRewardReq { Id = id, Type = ForVideo }, static data => data.IsGranted());
            }, source: "SeasonPass-PassAward");
            return false;
        };
        moneyReward.Event_OnItemClick += _ =>
        {
            if (Explains(state?.SpHasReceive)) return true;
            // Asked only once the level is reached and the reward still open, so the text about
            // unlocking appears just when buying is all that is lacking.
            if (SeasonPassModel.mIsBuyPassport) return Claim(Bought);
            TipsUIManager.ShowByTextID(LockedText);
            return false;
        };
    }

    /// <summary>
    /// Received comes before CanReceive, as a level that was reached stays reached after its reward
    /// is taken.
    /// </summary>
    private void Show(PropsRewardItem icon, IDIntValue reward, bool? isReceived) => icon.Data = new PropsRewardData(reward.id, reward.value)
    {
        status = isReceived == true ? ReceiveAwardStatus.Received : isSatifyReceive ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init,
    };

    // What can't be claimed, or was, is only explained.
    private bool Explains(bool? isReceived) => !isSatifyReceive || isReceived == true;

    private bool Claim(int type)
    {
        NetworkSystem.Send(new BattlePassRewardReq { Id = row!.ID, Type = type }, static data => data.IsGranted());
        return false;
    }
}
