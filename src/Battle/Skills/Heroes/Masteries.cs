namespace GameFramework;

/// <summary>Gives its unit masteries. Each stands in the skill's arguments as its number, a sign and what it needs to know.</summary>
public sealed class SkillAlone1069 : SkillAloneBase
{
    private const int Digits = 3;

    protected override void OnInstall()
    {
        foreach (var text in SkillArgs)
            if (text.Length > Digits + 1 && int.TryParse(text.AsSpan(0, Digits), out var number))
                SkillMasteryRegistry.Create(number)?.Init(entity, text[(Digits + 1)..]);
    }
}

public static class SkillMasteryRegistry
{
    private static readonly Dictionary<int, Func<SkillMasteryBase>> makers = new() { [101] = static () => new SkillMastery101() };

    public static SkillMasteryBase? Create(int number) => makers.GetValueOrDefault(number)?.Invoke();
}

public abstract class SkillMasteryBase
{
    protected EntityBase m_Entity { get; private set; } = null!;

    protected string mData { get; private set; } = "";

    public void Init(EntityBase entity, string data)
    {
        (m_Entity, mData) = (entity, data);
        OnInit();
    }

    protected abstract void OnInit();
}

/// <summary>Mastery of a weapon.</summary>
public sealed class SkillMastery101 : SkillMasteryBase
{
    public void Split() => Debug.Log("武器精通");

    protected override void OnInit() => Split();
}
