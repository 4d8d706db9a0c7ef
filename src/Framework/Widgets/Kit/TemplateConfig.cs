namespace Kit.UI;

/// <summary>Which template belongs to each kind.</summary>
public sealed class TemplateConfig
{
    public List<TemplateInfo> dict = [];

    public TemplateInfo? this[TemplateType type] => dict.Find(info => info.type == type);
}

/// <summary>Where a template lies and where it goes.</summary>
public sealed class TemplateInfo
{
    public TemplateType type;

    /// <summary>The template's name.</summary>
    public string path = "";

    public GameNodeEnum parent;

    /// <summary>There is only one at a time.</summary>
    public bool single;
}
