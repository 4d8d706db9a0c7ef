/*
 * Looks for assets in two passes and reports each name that content.Assets lacks in its folder.
 * The first pass goes through ById, where a name is built from the row itself; the second uses
 * reflection to find fields marked with NamesAttribute and takes the names from their values. Both
 * end in Missing, which turns an absent name into a finding that carries the folder.
 */
using System.Reflection;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>The pictures, models, sounds, maps and templates that rows name, or that bear a row's id, exist.</summary>
public sealed class AssetRule : IRule
{
    private const string Models = "models";
    private const string Maps = "maps";
    private const string Sounds = "sounds";
    private const string Templates = "ui";

    // What belongs to the endless night and the treasury comes with them.
    private static readonly string[] Later = ["Mow", "Treasury"];

    /// <summary>
    /// A table may stand here more than once, as one row can need several assets. A unit with ID
    /// 3005 and CharacterID 3001 needs character_3001, but with TypeID 3 also its own
    /// UnitEntity_3005. An empty name means that the row needs none.
    /// </summary>
    private static readonly List<Named> ById =
    [
        Named.Of<Props_Props>(AssetNames.Sprites, row => $"props_{row.ID}"),
        Named.Of<Hero_Hero>(AssetNames.Sprites, row => $"hero_{row.ID}"),
        Named.Of<AvatarTableData>(AssetNames.Sprites, row => $"avatar_{row.ItemID}"),
        Named.Of<LevelUpSkillTableData>(AssetNames.Sprites, row => $"Skill_Icon_{row.ID}"),
        Named.Of<UnitTableData>(Models, row => $"character_{(row.CharacterID > 0 ? row.CharacterID : row.ID)}"),
        // Companions and speakers are made otherwise.
        Named.Of<UnitTableData>(Models, row => row.TypeID is 3 or 4 or 5 ? $"UnitEntity_{row.ID}" : ""),
        Named.Of<BulletTableData>(Models, row => $"Bullet_{row.ID}"),
        Named.Of<Props_Props>(Models, row => row.WeaponType != WeaponType.NoWeapon ? $"weapon_{row.ID}" : ""),
    ];

    public IEnumerable<Finding> Check(GameContent content)
    {
        foreach (var kind in ById)
            foreach (var row in content.Tables[kind.Row])
                if (Missing(content, row, "ID", kind.Folder, kind.Name(row)) is { } finding)
                    yield return finding;

        // Tables whose class name begins with an entry of Later are passed over in this pass only;
        // the one above goes by ById alone.
        foreach (var type in content.Tables.Keys.Where(type => !Later.Any(type.Name.StartsWith)))
            foreach (var column in type.GetFields())
            {
                // A field without the attribute gives a null kind, hence no folder, and is skipped
                // before its values are read.
                if (FolderOf(type, column.GetCustomAttribute<NamesAttribute>()?.Kind) is not { } folder)
                    continue;
                // A marked field holds one name or an array of them; null counts as no names.
                // Another type would fail at the cast.
                foreach (var row in content.Tables[type])
                    foreach (var name in column.GetValue(row) is string one ? [one] : (string[]?)column.GetValue(row) ?? [])
                        if (Missing(content, row, column.Name, folder, name) is { } finding)
                            yield return finding;
            }
    }

    private static Finding? Missing(GameContent content, TableDataBase row, string column, string folder, string name) =>
        name.Length == 0 || content.Assets.Has(folder, name) ? null : new Finding(row.GetType().Name, row.ID, column, name, folder);

    /// <summary>
    /// ContentKind.Asset alone doesn't tell the folder: the same kind means sounds in
    /// SoundTableData and templates in every other table.
    /// </summary>
    private static string? FolderOf(Type type, ContentKind? kind) => kind switch
    {
        ContentKind.Sprite => AssetNames.Sprites,
        ContentKind.Map => Maps,
        ContentKind.Asset => type == typeof(SoundTableData) ? Sounds : Templates,
        _ => null,
    };

    private sealed record Named(Type Row, string Folder, Func<TableDataBase, string> Name)
    {
        /// <summary>
        /// Wraps the typed function so that entries for different row classes fit in one list. The
        /// cast holds as long as Check passes rows from the table of this same type.
        /// </summary>
        public static Named Of<T>(string folder, Func<T, string> name) where T : TableDataBase => new(typeof(T), folder, row => name((T)row));
    }
}
