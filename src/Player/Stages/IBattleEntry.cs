using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The way from the stages into a battle.</summary>
public interface IBattleEntry
{
    /// <summary>While this holds, the player's place among the stages stays.</summary>
    bool IsRunning { get; }

    /// <summary>The full health that the hero in use starts with.</summary>
    long HeroMaxHP { get; }

    /// <summary>The server let a battle of the current sub-stage start.</summary>
    void Start(StartBattleResp counters);

    /// <summary>Goes on with a battle that was interrupted.</summary>
    void Resume(UncompletedBattleGameData battle);
}
