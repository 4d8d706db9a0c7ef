namespace Zelk.Content.Rows;

/// <summary>A recipe that can't be followed, with its file and line.</summary>
public sealed class RecipeException(string place, string message) : Exception($"{place}: {message}");
