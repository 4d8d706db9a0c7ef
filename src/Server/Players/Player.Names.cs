namespace Zelk.Server.Players;

// Looking for a name and writing it are one step: from the first to the last nobody else gets it.
internal sealed partial class Player
{
    private readonly List<string> wantedNames = [];

    /// <summary>Takes a name for the request in hand, which writes it or lets it go.</summary>
    /// <returns>False when somebody else has it, or is about to.</returns>
    public bool TakeName(string name)
    {
        if (!roles.ReserveName(name, roleId))
            return false;
        wantedNames.Add(name);
        return !roles.IsNameTaken(name);
    }

    /// <returns>The text with the words covered that nobody may write.</returns>
    public string CoverWords(string text) => roles.BlockedWords.Cut(text);

    /// <returns>Whether a name says nothing that is blocked, and everybody can read it.</returns>
    public bool MayBeCalled(string name) => CoverWords(name) == name && (roles.Signs.Length == 0 || name.All(roles.Signs.Contains));

    private void ReleaseNames()
    {
        foreach (var name in wantedNames)
            roles.ReleaseName(name);
        wantedNames.Clear();
    }
}
