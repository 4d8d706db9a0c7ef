using GameFramework;
using Zelk.Frames;

namespace Zelk.Road;

/// <summary>Looks on at a battle and remembers how it went.</summary>
internal sealed class Watch
{
    private readonly Dictionary<int, long> harm = [];
    private EntityHero? hero;
    private float seconds;
    private int deaths;
    private int hits;
    private double lowest = 1;
    private (int Level, long Power, long Health, long Attack) strength;
    private string end = "";
    private string place = "";

    public void Look()
    {
        if (BattleManager.HeroEntity is not { } now) return;
        if (hero != now) Follow(now);
        if (GameLogic.Paused || BattleManager.IsDecided) return;
        seconds += Clock.Delta;
        if (now.entityData.MaxHP > 0) lowest = Math.Min(lowest, (double)now.entityData.CurrentHP / now.entityData.MaxHP);
    }

    public Battle Tell() => new(
        place, BattleManager.IsSubStageComplete, BattleManager.RoomGenerate.ChapterIndex + 1, deaths, Math.Round(seconds), strength.Level, strength.Power,
        strength.Health, strength.Attack, Math.Round(Math.Max(lowest, 0), 2), hits, harm.Count == 0 ? -1 : harm.MaxBy(static entry => entry.Value).Key, end);

    private void Follow(EntityHero now)
    {
        hero = now;
        place = Traveller.NameOf(MainStageModel.CurrentDifficulty, MainStageModel.CurrentStageID, MainStageModel.CurrentSubStageID);
        strength = (UserInfoModel.Level, UserInfoModel.BattlePower, now.entityData.MaxHP, now.entityData.GetUncorrectedAttackValue());
        now.Event_OnHitted += OnHit;
    }

    private void OnHit(EntityBase? source, long change)
    {
        var foe = source?.unitID ?? 0;
        hits++;
        harm[foe] = harm.GetValueOrDefault(foe) - change;
        if (hero!.entityData.CurrentHP > 0) return;
        deaths++;
        end = $"{foe} in {BattleManager.RoomGenerate.CurrentRoom?.RoomAssetName}";
    }
}
