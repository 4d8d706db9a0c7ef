namespace GameFramework;

/// <summary>Names that differ in a number. Each is made once.</summary>
internal sealed class NumberedNames(string prefix)
{
    private readonly Dictionary<int, string> names = [];

    public string this[int number] => names.TryGetValue(number, out var name) ? name : names[number] = prefix + number;
}
