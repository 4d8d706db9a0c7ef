/*
 * Connects the event screens with the rest of the game: the lobby way that opens
 * SevenDayActivityUI, the modules and the badge, and the ActivityModel method that takes in each
 * pushed message. Register only hands over these links, and the work is done when they are called.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Events that come and go, and the player's first seven days.</summary>
internal sealed class EventsFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.LimitTime, static () => UISystem.Show<SevenDayActivityUI>());
        Serves(ModuleName.LimitTimeActivity, ModuleName.SevenLogin, ModuleName.SevenGoal, ModuleName.ZeroGiftPack, ModuleName.NewCustomerOffer);
        Badges(RedDotDefine.LimitTime);
        // Evaluated anew on each call. The time is 0 without seven-goal data, and one waiting
        // reward of the three kinds is enough for the flag.
        HomeActivityData.SevenDayEvent = static () => (ActivityModel.SevenGoalGameData?.CloseTimeMs ?? 0,
            ActivityModel.HasSevenLoginReward || ActivityModel.HasSevenGoalReward || ActivityModel.HasZeroGiftReward);
        OnPush<ActiveNotify>(ActivityModel.ActivityInitData);
        OnPush<ActiveUpdateNotify>(ActivityModel.ActivityUpdateData);
        OnPush<SevenLoginGiftNotify>(ActivityModel.InitSevenLogin);
        OnPush<SevenGoalListNotify>(ActivityModel.InitSevenGoal);
        OnPush<UpdateSevenGoalNotify>(ActivityModel.UpdateSevenGoal);
        OnPush<ZeroGiftNotify>(ActivityModel.InitZeroGift);
    }
}
