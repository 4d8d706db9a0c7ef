using Com.Zelk.Protocol;
using Zelk.Server.Features;
using Zelk.Server.Features.Mail;
using Zelk.Server.Features.Vip;
using Zelk.Tables;

namespace Zelk.Server.Players;

// Energy comes back with time, experience becomes levels, and what holds for a day starts anew at midnight.
internal sealed partial class Player
{
    private static readonly long energyPeriodMs = (long)TimeSpan.FromMinutes(5).TotalMilliseconds;
    private static readonly long minuteMs = (long)TimeSpan.FromMinutes(1).TotalMilliseconds;

    private long? formerStartMs;
    private long lastPlayedMs;

    /// <summary>
    /// As late as it is by the clock of this start and by that of the one before. What belongs to the player is deleted only
    /// when its time is over by then.
    /// </summary>
    public long SureMs => Math.Min(clock.NowMs, formerStartMs ?? 0);

    /// <summary>
    /// As late as it is, or was when the player was last there. From then on counts how long something waits for the player: what
    /// comes while the date lies back would be over as soon as it is right.
    /// </summary>
    public long LatestMs => Math.Max(clock.NowMs, lastPlayedMs);

    /// <summary>As much energy as comes back by itself; purchases may go beyond.</summary>
    public int MostEnergy => TableDataSystem.GetConstant(Constant.MostEnergy) + MonthCards.MoreEnergy(this);

    public void GainEnergy(long count)
    {
        var energy = State<ItemEnergyUpdateNotify>().Energy;
        energy.Count = Math.Min(energy.Count + count, int.MaxValue);
        changedItems.Add((int)Currency.ActionPoint);
    }

    public void GainExperience(long count)
    {
        var profile = Profile;
        var exp = profile.LevelExp + Math.Min(count, int.MaxValue);
        var push = new UpdateUserExpNotify();
        while (!TableDataSystem.IsFullLevel(profile.Level) && exp >= TableDataSystem.GetCharacterLevelExp(profile.Level))
        {
            exp -= TableDataSystem.GetCharacterLevelExp(profile.Level);
            profile.Level++;
            Report(ConditionType.PlayerLv1004, amount: profile.Level);
            foreach (var reward in TableDataSystem.GetSingleCharacter_Level(profile.Level)?.Rewards ?? [])
            {
                Gain(reward);
                // Of several levels at once each item stands there once.
                var shown = push.Rewards.FirstOrDefault(item => item.ItemId == reward.id);
                if (shown == null)
                    push.Rewards.Add(shown = new ItemProtocol { ItemId = reward.id });
                shown.ItemCount += reward.count;
            }
        }
        // At the highest level the bar fills up and stays full.
        profile.LevelExp = (int)Math.Min(exp, Math.Max(TableDataSystem.GetCharacterLevelExp(profile.Level), 0));
        push.Level = profile.Level;
        push.Exp = profile.LevelExp;
        Push(push);
    }

    private void SpendEnergy(long count)
    {
        var energy = State<ItemEnergyUpdateNotify>().Energy;
        if (energy.Count >= MostEnergy)
            energy.NextRefreshTimeMs = clock.NowMs + energyPeriodMs;
        energy.Count -= count;
        changedItems.Add((int)Currency.ActionPoint);
    }

    private void PassTime()
    {
        var (role, today) = (State<RoleState>(), clock.Today);
        lastPlayedMs = Math.Max(lastPlayedMs, role.PlayedMs);
        var (isNewDay, isNewWeek) = (role.Day != today, GameClock.WeekOf(role.Day) != GameClock.WeekOf(today));
        if (!isPrepared)
            FindLevel();
        // A new role has no day behind it.
        if (isNewDay && role.Day != 0)
            MailFeature.SendLeftovers(this, MailFeature.AfterDay, FeatureCatalogue.EndDay(this, isNewWeek));
        if (!isPrepared)
            FeatureCatalogue.Prepare(this);
        isPrepared = true;
        if (isNewDay)
        {
            role.Day = today;
            FeatureCatalogue.BeginDay(this, isNewWeek);
        }
        if (Connection != null && role.PlayedDay != clock.Today)
        {
            role.PlayedDay = clock.Today;
            Report(ConditionType.LoginGame1001);
            Report(ConditionType.PlayerLv1004, amount: Profile.Level);
        }
        if (Connection != null && Math.Abs(clock.NowMs - role.PlayedMs) >= minuteMs)
            role.PlayedMs = clock.NowMs;
        RegainEnergy();
    }

    // Without a level nothing is open, not even what the last day has left. Damage may have taken it, but it is counted elsewhere, too.
    private void FindLevel()
    {
        if (Profile is { Level: 0 } profile)
            profile.Level = (int)Math.Max(Total(ConditionType.PlayerLv1004), 1);
    }

    private void RegainEnergy()
    {
        var energy = State<ItemEnergyUpdateNotify>().Energy;
        // Whoever set the clock back would wait for the time it showed before.
        energy.NextRefreshTimeMs = Math.Min(energy.NextRefreshTimeMs, clock.NowMs + energyPeriodMs);
        var missing = MostEnergy - energy.Count;
        var passed = clock.NowMs - energy.NextRefreshTimeMs;
        if (missing <= 0 || passed < 0)
            return;
        var regained = Math.Min(passed / energyPeriodMs + 1, missing);
        energy.NextRefreshTimeMs += regained * energyPeriodMs;
        GainEnergy(regained);
    }
}
