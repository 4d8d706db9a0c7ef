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
        return !roles.IsNameTaken(name, roleId);
    }

    /// <returns>The text with the words covered that nobody may write.</returns>
    public string CoverWords(string text) => roles.BlockedWords.Cut(text);

    /// <returns>Whether a name says nothing that is blocked, everybody can read it, and none of its letters poses as another.</returns>
    public bool MayBeCalled(string name) =>
        CoverWords(name) == name
        && (roles.Signs.Length == 0 || name.All(roles.Signs.Contains))
        && name.Select(AlphabetOf).Where(static alphabet => alphabet > 0).Distinct().Count() <= 1;

    // Latin, Greek and Cyrillic have letters that look the same: who mixes them looks like somebody else.
    private static int AlphabetOf(char letter) => letter switch
    {
        (>= 'A' and <= 'Z') or (>= 'a' and <= 'z') or (>= '\u00C0' and <= '\u024F') => 1,
        >= '\u0370' and <= '\u03FF' => 2,
        >= '\u0400' and <= '\u04FF' => 3,
        _ => 0,
    };

    private void ReleaseNames()
    {
        foreach (var name in wantedNames)
            roles.ReleaseName(name);
        wantedNames.Clear();
    }
}
