namespace GameFramework;

/// <summary>A value of the run that others follow instead of asking for it again and again.</summary>
public sealed class LiveValue<T>(T value = default) where T : struct, IEquatable<T>
{
    private readonly List<(ILiving Owner, Action<T> Follow)> followers = [];
    private T value = value;
    private int changes;

    /// <summary>Setting it to what it is tells nobody.</summary>
    public T Value
    {
        get => value;
        set
        {
            if (this.value.Equals(value)) return;
            this.value = value;
            Tell();
        }
    }

    /// <summary>Tells of each change as long as the owner lives.</summary>
    public void Follow(ILiving owner, Action<T> follow) => followers.Add((owner, follow));

    /// <summary>Tells the present value at once, then of each change.</summary>
    public void FollowFromNow(ILiving owner, Action<T> follow)
    {
        Follow(owner, follow);
        follow(value);
    }

    private void Tell()
    {
        var change = ++changes;
        for (var i = 0; i < followers.Count; i++)
        {
            var (owner, follow) = followers[i];
            if (!owner.IsAlive())
            {
                followers.RemoveAt(i--);
                continue;
            }
            try
            {
                follow(value);
            }
            catch (Exception exception)
            {
                Debug.LogError($"{follow.Method.DeclaringType?.Name}.{follow.Method.Name} failed: {exception}");
            }
            // Somebody set it again, and everybody has heard the newer value.
            if (change != changes) return;
        }
    }
}
