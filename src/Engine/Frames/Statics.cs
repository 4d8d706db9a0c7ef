using System.Reflection;

namespace Zelk.Frames;

/// <summary>
/// How static systems and models start again within one process. Each registers once, at the end of its static constructor.
/// </summary>
public static class Statics
{
    private static readonly List<Entry> Entries = [];

    /// <param name="owner">The static class; a full reset drops all subscribers of its events.</param>
    /// <param name="clear">Empties its state.</param>
    /// <param name="connect">Subscribes to the events of others; runs now, and again after each full reset.</param>
    /// <param name="isOfAccount">The state belongs to the signed-in player and goes with them.</param>
    public static void Register(Type owner, Action clear, Action? connect = null, bool isOfAccount = false)
    {
        Entries.Add(new(owner, clear, connect, isOfAccount));
        connect?.Invoke();
    }

    /// <summary>Empties what belongs to the player who was signed in. Subscriptions stay.</summary>
    public static void ClearAccount()
    {
        foreach (var entry in Entries.ToArray())
            if (entry.IsOfAccount)
                entry.Clear();
    }

    /// <summary>Brings everything back to the state of a fresh process.</summary>
    public static void Reset()
    {
        var entries = Entries.ToArray();
        foreach (var entry in entries)
            DropSubscribers(entry.Owner);
        foreach (var entry in entries)
            entry.Clear();
        foreach (var entry in entries)
            entry.Connect?.Invoke();
    }

    private static void DropSubscribers(Type owner)
    {
        const BindingFlags All = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var raised in owner.GetEvents(All))
            owner.GetField(raised.Name, All)?.SetValue(null, null);
    }

    private readonly record struct Entry(Type Owner, Action Clear, Action? Connect, bool IsOfAccount);
}
