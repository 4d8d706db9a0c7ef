/*
 * Gathers the figures of one battle while it runs and sums them up as a Battle. Traveller passes
 * Look to PlayUntil and calls Tell once the settlement screen is open. Look measures time, health
 * and rooms by polling, while hits and falls come through events of the hero it follows. Nothing
 * is set back, so a new battle needs a new Watch.
 */
using GameFramework;
using Zelk.Desktop.Playing;
using Zelk.Frames;

namespace Zelk.Road;

/// <summary>Looks on at a battle and remembers how it went.</summary>
internal sealed class Watch(int player, int day)
{
    private const float LongStay = 120;

    private readonly Dictionary<int, long> harm = [];
    private readonly List<string> falls = [];
    private readonly Dictionary<string, double> stays = [];
    private EntityHero? hero;
    private string place = "";
    private (int Level, long Power, long Health, long Attack) strength;
    private float seconds;
    private string? slowRoom;
    private double lowest = 1;
    private int hits;
    private int last;

    public void Look()
    {
        if (BattleManager.HeroEntity is not { } now) return;
        // Following a hero only once keeps its handlers from being added again, which would count
        // hits double.
        if (hero != now) Follow(now);
        if (GameLogic.Paused || BattleManager.IsDecided) return;
        seconds += Clock.Delta;
        // With a maximum of 0, 0 / 0 would give NaN, and Math.Min would keep it.
        if (now.entityData.MaxHP > 0) lowest = Math.Min(lowest, (double)now.entityData.CurrentHP / now.entityData.MaxHP);
        LookForFaults();
    }

    /// <summary>
    /// Without any hit the worst foe is -1, since MaxBy throws on an empty dictionary; 0 means harm
    /// without a source.
    /// </summary>
    public Battle Tell() => new(
        player, day, place, BattleManager.IsSubStageComplete, BattleManager.RoomGenerate.ChapterIndex + 1, Math.Round(seconds), strength.Level, strength.Power,
        strength.Health, strength.Attack, Math.Round(Math.Max(lowest, 0), 2), hits, harm.Count == 0 ? -1 : harm.MaxBy(static entry => entry.Value).Key, [.. falls], stays);

    private void Follow(EntityHero now)
    {
        hero = now;
        place = new Place(MainStageModel.CurrentDifficulty, MainStageModel.CurrentStageID, MainStageModel.CurrentSubStageID).ToString();
        strength = (UserInfoModel.Level, UserInfoModel.BattlePower, now.entityData.MaxHP, now.entityData.GetUncorrectedAttackValue());
        now.Event_OnHitted += OnHit;
        now.Event_OnHPChanged += OnHealth;
    }

    // A foe that can't be reached, or a way that ends.
    private void LookForFaults()
    {
        if (BattleManager.RoomGenerate.CurrentRoom?.RoomAssetName is not { } room) return;
        stays[room] = stays.GetValueOrDefault(room) + Clock.Delta;
        // The remembered room keeps the message from coming at every look after 120 seconds.
        if (stays[room] < LongStay || room == slowRoom) return;
        slowRoom = room;
        Console.WriteLine($"Player {player}: long in a room. {ScriptedPlayer.Describe()}");
    }

    private void OnHit(EntityBase? source, long change)
    {
        var foe = source?.unitID ?? 0;
        hits++;
        // Harm comes as a negative change: -30 adds 30.
        harm[foe] = harm.GetValueOrDefault(foe) - change;
        last = foe;
    }

    private void OnHealth(long left, long most, float part, long change)
    {
        // Only health at 0 or below is a fall, laid to the foe that OnHit saw last.
        if (left > 0) return;
        falls.Add($"{last} in {BattleManager.RoomGenerate.CurrentRoom?.RoomAssetName}");
    }
}
