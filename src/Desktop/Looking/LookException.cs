namespace Zelk.Desktop.Looking;

/// <summary>The command line asks for something that can't be done.</summary>
internal sealed class LookException(string message) : Exception(message);
