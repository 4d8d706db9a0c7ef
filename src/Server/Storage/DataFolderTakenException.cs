namespace Zelk.Server.Storage;

/// <summary>Another server keeps its players in the folder.</summary>
public sealed class DataFolderTakenException(string message, Exception inner) : IOException(message, inner);
