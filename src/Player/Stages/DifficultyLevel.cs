namespace GameFramework;

/// <summary>How hard the main mode is. Tables and messages count from 1.</summary>
public enum DifficultyLevel
{
    Normal = 0,
    Hard = 1,
    Abyss = 2,
}
