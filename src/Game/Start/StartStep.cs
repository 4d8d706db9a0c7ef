namespace GameFramework;

/// <summary>A step of the start that the game can be played without.</summary>
internal static class StartStep
{
    public static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            Debug.LogError($"{step.Method.DeclaringType?.Name}.{step.Method.Name} failed, and the game starts without it: {exception}");
        }
    }
}
