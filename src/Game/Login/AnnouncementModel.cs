namespace GameFramework;

/// <summary>The news of the last sign-in, at most one of each type.</summary>
public static class AnnouncementModel
{
    /// <summary>The type that players read.</summary>
    public const int News = 1;

    private static readonly Dictionary<int, AnnouncementResponseData> announcements = [];

    static AnnouncementModel() => Statics.Register(typeof(AnnouncementModel), announcements.Clear);

    public static void Initialize() => announcements.Clear();

    public static void UpdateAnnouncement(AnnouncementResponseData data) => announcements[data.announcementType] = data;

    public static bool HasAnnouncement(int type) => announcements.ContainsKey(type);

    /// <returns>The news of a type; ask <see cref="HasAnnouncement"/> first.</returns>
    public static AnnouncementResponseData GetAnnouncement(int type) => announcements[type];
}
