namespace Zelk.Desktop.Tests;

/// <summary>A test that draws. It is skipped where there is no screen, not even a virtual one.</summary>
internal sealed class DrawingFactAttribute : FactAttribute
{
    public DrawingFactAttribute()
    {
        if (OperatingSystem.IsMacOS()) Skip = "Windows belong to the first thread here, and tests run on others.";
        else if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))) Skip = "There is no screen.";
    }
}
