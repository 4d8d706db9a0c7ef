using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests;

/// <summary>A player as the server would describe one, for tests and pictures of the lobby.</summary>
internal static class SamplePlayer
{
    /// <param name="level">Of the account; what opens up to it is open.</param>
    /// <param name="hasNews">Leaves what opened on the way to be told, as after a battle.</param>
    public static void Begin(int level, bool hasNews = false)
    {
        var profile = new UserDataNotify
        {
            UserInfo = new() { Name = "Mira", Level = 1, RoleId = 1, HeadId = 5001, HeadFrameId = 5101 },
            Energy = new() { Count = level > 1 ? 17 : 30, NextRefreshTimeMs = TimerSystem.TimestampMillisecond + 252_000 },
        };
        profile.CurrencyInfo.Add(new CurrencyProtocol { CurrencyId = 1, Count = level * level * 1_250 });
        profile.CurrencyInfo.Add(new CurrencyProtocol { CurrencyId = 2, Count = level * 64 });
        profile.CurrencyInfo.Add(new CurrencyProtocol { CurrencyId = 27, Count = level });
        UserInfoModel.Initialize(profile);
        BagModel.Initialize(new PropsPack());
        UserInfoModel.InitializeAvatarData();
        for (var mode = 1; mode <= 3; mode++)
            MainStageModel.TakeProgress(mode == 1 && level > 20
                ? new CurrentChapterResp { Mode = mode, Stage = 7, SubStage = 5 }
                : new CurrentChapterResp { Mode = mode, Stage = 1, SubStage = level > 1 ? 3 : 1 });
        UserInfoModel.SetLevelAndExp(level, 40);
        ModuleUnlockSystem.RefreshChapterUnlockModule();
        if (hasNews)
        {
            UnlockAnnouncements.AddLevel(level, [new() { ItemId = 2, ItemCount = 50 }, new() { ItemId = 1, ItemCount = 2000 }]);
            UnlockAnnouncements.AddSkills(TableDataSystem.GetAllLevelUpSkillTableData().Take(3));
            return;
        }
        while (UnlockAnnouncements.HasModules)
            UnlockAnnouncements.TakeModule();
    }
}
