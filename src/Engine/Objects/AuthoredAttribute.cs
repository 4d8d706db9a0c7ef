namespace Zelk.Objects;

/// <summary>
/// A field or property that templates may set and clones take over. Everything else is run-time state and starts fresh in a clone.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;
