namespace Zelk.Server.Features;

/// <summary>Marks another assembly whose features take part, such as one of tests.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class BringsFeaturesAttribute : Attribute;
