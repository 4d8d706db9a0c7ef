namespace GameFramework;

/// <summary>Where the tutorial is shown.</summary>
public interface IGuideStage
{
    bool IsOpen { get; }

    /// <summary>Whether the game has what a section shows.</summary>
    bool Teaches(GuideServerDataItem section);

    /// <summary>A section starts or goes on. What it listens to goes with its end action.</summary>
    void Begin(GuideServerDataItem section);

    void ShowStep(int step);

    void Hide();
}
