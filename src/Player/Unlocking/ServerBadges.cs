/*
 * Turns a server notice into a badge: its type and id choose a feature and a badge key, and the
 * badge is set only while ModuleUnlockSystem has that feature open.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Badges of what only the server can know. Whoever looks puts them out.</summary>
public static class ServerBadges
{
    extension(RedDotManager)
    {
        public static void ServerNotifyRedDotChangeState(RedSlotNotify notify)
        {
            // Friend notices ignore the id, while ChampionReward needs 1 to 3: id 2 gives
            // MainStageRankBtn2, id 4 falls through to the empty key and sets nothing.
            var (module, key) = (notify.Type, notify.Id) switch
            {
                (RedSlotType.RedSlotFriendAdd, _) => (ModuleName.Friend, RedDotDefine.FriendApplyToggle),
                (RedSlotType.RedSlotFriendEnergy, _) => (ModuleName.Friend, RedDotDefine.FirendReciveAPToggle),
                (RedSlotType.ChampionReward, 1) => (ModuleName.Rank, RedDotDefine.MainStageRankBtn1),
                (RedSlotType.ChampionReward, 2) => (ModuleName.Rank, RedDotDefine.MainStageRankBtn2),
                (RedSlotType.ChampionReward, 3) => (ModuleName.Rank, RedDotDefine.MainStageRankBtn3),
                _ => (ModuleName.None, ""),
            };
            // The key is tested first, so an unmapped notice never reaches the module lookup,
            // which logs an error for a module without a row. A notice for a locked feature is
            // dropped here, not kept for when it opens.
            if (key.Length > 0 && ModuleUnlockSystem.IsModuleUnlocked(module)) RedDotManager.SetValid(key, true, false);
        }
    }
}
