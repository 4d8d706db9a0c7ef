/*
 * Turns the client's wishes for a new role into its first state. Of tests hero, weapon and name
 * before it changes the profile, and claims the name last of all, so a refusal leaves no half-made
 * role and no name taken in vain. Without a wished name, FindName draws one from the table.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Equipment;
using Zelk.Server.Features.Heroes;
using Zelk.Server.Players;
using Zelk.Tables;
using EquipType = Zelk.Tables.EquipType;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Features.Profile;

/// <summary>How a new role sets out: with a name, a hero and a weapon.</summary>
internal static class Beginning
{
    private const int NameParts = 5;
    private const int NameTries = 20;

    /// <summary>
    /// The heroes a client may ask for; others are refused even if the table has them.
    /// </summary>
    private static readonly int[] firstHeroes = [1006, 1001];

    public static ErrorCode Of(Player player, CreateRoleReq wish)
    {
        if (!firstHeroes.Contains(wish.HeroId) || TableDataSystem.GetSingleHero_Hero(wish.HeroId) == null)
            return ErrorCode.CreationHeroNotInConfig;
        if (TableDataSystem.GetSingleProps_Props(wish.WeaponId)
            is not { ItemType: ItemType.Equip, EquipType: EquipType.Weapon, Quality: 1 })
            return ErrorCode.EquipNoConfig;
        // A name of nothing but spaces becomes empty here, which is no error but a wish for a
        // drawn name.
        var name = wish.NickName.Trim();
        if (name.Length > 0 && (!ProfileFeature.IsName(name) || !player.MayBeCalled(name)))
            return ErrorCode.HasDirtyWord;
        if (name.Length > 0 && !player.TakeName(name))
            return ErrorCode.NameRepeat;

        var profile = player.Profile;
        profile.Name = name.Length > 0 ? name : FindName(player);
        // A portrait the player can't wear is replaced by one they own instead of failing, so the
        // free avatars must have been handed out by Avatars.Prepare before.
        profile.HeadId = Avatars.Choose(player, wish.HeadId, Avatars.Portrait);
        profile.HeadFrameId = Avatars.Choose(player, wish.HeadFrameId, Avatars.Frame);

        HeroFeature.Give(player, wish.HeroId);
        player.State<HeroInfoNotify>().CurHeroId = wish.HeroId;
        Wearing.PutOn(player, player.AddPiece(wish.WeaponId));
        return ErrorCode.NoError;
    }

    private static string FindName(Player player)
    {
        var rows = TableDataSystem.GetAllName_Name();
        // Stops after twenty names that were empty or taken, and at once when the table has no
        // rows, as Next(0) would give an index that doesn't exist.
        for (var i = 0; i < NameTries && rows.Count > 0; i++)
        {
            var row = rows[player.Random.Next(rows.Count)];
            string[] first = [row.fn1, row.fn2, row.fn3, row.fn4, row.fn5];
            string[] second = [row.sn1, row.sn2, row.sn3, row.sn4, row.sn5];
            // Both halves come from the same row but are drawn apart, so a row yields up to 25
            // names.
            var name = first[player.Random.Next(NameParts)] + second[player.Random.Next(NameParts)];
            if (name.Length > 0 && player.TakeName(name))
                return name;
        }
        // The role's id makes this name differ from those of other roles that end up here.
        return $"Player{player.RoleId}";
    }
}
