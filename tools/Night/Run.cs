using GameFramework;
using Zelk.Survival.Tests;
using Zelk.Tables;

namespace Zelk.Night;

/// <summary>How a run went.</summary>
/// <param name="Share">How much of the chapter's time the hero lived to see.</param>
/// <param name="Points">Talent points picked up.</param>
internal readonly record struct Run(bool IsWon, double Share, int Points)
{
    private const int FramesPerSecond = 60;

    // The clock stands while a boss is fought.
    private const int SecondsForBosses = 240;

    /// <param name="player">Who plays.</param>
    /// <param name="chapter">Where.</param>
    /// <param name="revivals">How often the hero may fall and go on.</param>
    /// <param name="gifts">Skill groups and levels that the hero has from the start.</param>
    public static Run Play(ScriptedPlayer player, MowChapterTableData chapter, int revivals, params ReadOnlySpan<(int Skill, int Level)> gifts)
    {
        var data = MowManager.Data;
        data.MowChapterIdSelect.Value = chapter.ID;
        MowManager.Instance.StartMowGame();
        Engine.StepFrames(1);
        foreach (var (skill, level) in gifts)
            Learn(skill, level);
        for (var frame = 0; frame < FramesPerSecond * (chapter.EndTime + SecondsForBosses) && !MowInGameModel.IsGameOver; frame++)
        {
            player.Steer();
            Engine.StepFrames(1);
            if (MowPlayer.Default is not { PlayerProp.HP: < 1 } hero) continue;
            if (revivals-- < 1) break;
            hero.OnReborn();
        }
        var isWon = data.GameTime.Value >= chapter.EndTime && MowPlayer.Default is { PlayerProp.HP: > 0 };
        var result = new Run(isWon, Math.Min(1, data.GameTime.Value / chapter.EndTime), data.MowCoinCount.Value);
        MowManager.Instance.EndMowGame();
        Engine.StepFrames(2);
        return result;
    }

    private static void Learn(int group, int level)
    {
        var skills = MowPlayer.Default!.SkillManager!;
        var skill = skills.MainSkillList.Find(owned => owned.SkillGroupId == group)
            ?? new() { SkillGroupId = group, isMainSkill = true, LinkPassiveSkillGroup = ToolsUtil.GetMowSkillFromGroupAndLevel(group, ConstManager.SuperWeaponMaxLevel)?.LinkSkill ?? 0 };
        while (skill.SkillLevel < level)
            skills.UpgradeSkill(skill);
    }
}
