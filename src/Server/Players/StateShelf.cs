using System.Collections.Immutable;
using Google.Protobuf;

namespace Zelk.Server.Players;

/// <summary>
/// All that is kept of one role: a message of each kind, in the hands of the request that runs and as the last finished one
/// left it.
/// </summary>
internal sealed class StateShelf(ImmutableDictionary<string, byte[]> saved)
{
    private readonly Dictionary<Type, IMessage> inHand = [];
    private volatile ImmutableDictionary<string, byte[]> saved = saved;

    /// <summary>The message to read and change; an empty one at first.</summary>
    public T Take<T>() where T : class, IMessage<T>, new()
    {
        if (inHand.TryGetValue(typeof(T), out var known))
            return (T)known;
        var message = Look<T>();
        inHand[typeof(T)] = message;
        return message;
    }

    /// <summary>A copy of what the last finished request left. Any thread may look.</summary>
    public T Look<T>() where T : class, IMessage<T>, new()
    {
        var message = new T();
        if (saved.TryGetValue(message.Descriptor.FullName, out var bytes))
            message.MergeFrom(bytes);
        return message;
    }

    /// <summary>What has to be written, by the names of the messages.</summary>
    public Dictionary<string, byte[]> FindChanges()
    {
        var changes = new Dictionary<string, byte[]>();
        foreach (var message in inHand.Values)
        {
            var name = message.Descriptor.FullName;
            var bytes = message.ToByteArray();
            if (!bytes.AsSpan().SequenceEqual(saved.GetValueOrDefault(name)))
                changes[name] = bytes;
        }
        return changes;
    }

    public void Keep(Dictionary<string, byte[]> written) => saved = saved.SetItems(written);

    /// <summary>Goes back to what was kept last.</summary>
    public void Undo() => inHand.Clear();
}
