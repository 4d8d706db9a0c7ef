namespace GameFramework;

/// <summary>What counts as a success of a web request.</summary>
public enum RequestTool
{
    /// <summary>Only status 200, whose text alone is handed over.</summary>
    HttpRequest = 0,

    /// <summary>Every status that reports no error.</summary>
    EngineRequest = 1,
}
