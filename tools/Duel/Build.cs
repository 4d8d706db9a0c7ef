using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Duel;

/// <summary>A hero with what it fights with.</summary>
/// <param name="Weapon">The piece, whatever its quality.</param>
/// <param name="IsHurt">It has little health in every other fight.</param>
/// <param name="Runs">It dodges what it can, instead of standing and shooting most of the time.</param>
/// <param name="Skills">Learnt one after the other.</param>
internal sealed record Build(int Hero, int Weapon, bool IsHurt, bool Runs, params int[] Skills)
{
    private const int Mira = 1006;
    private const int OakBow = 10101;
    private const float UsualHealth = 0.6f;
    private const float LittleHealth = 0.3f;
    private const int Level = 15;
    private const int WeaponQuality = 4;

    private const int EagleEye = 5004;
    private const int LightFeet = 5035;
    private const int WisplingFriend = 5030;
    private const int EmberFriend = 5032;

    /// <summary>What every player begins with.</summary>
    public static Build Usual { get; } = new(Mira, OakBow, false, false);

    /// <returns>Who would want the skill, before learning it.</returns>
    public static Build Suiting(int skill) => skill switch
    {
        5034 or 5086 or 5090 => Usual with { IsHurt = true },
        5047 or 5048 => Usual with { Skills = [LightFeet, LightFeet] },
        5057 or 5077 or 5079 or 5089 => Usual with { Skills = [WisplingFriend, EmberFriend] },
        5062 => Usual with { Skills = [EagleEye, EagleEye] },
        // Trails and what slows foes or their shots; and shields that come with each room, which show where a room does little harm.
        5013 or 5023 or 5024 or 5025 or 5038 or 5055 or 5059 or (>= 5066 and <= 5072) or 5076 or 5081 or 5085 or (>= 5096 and <= 5099) => Usual with { Runs = true },
        _ => Usual,
    };

    /// <returns>The part of its health that it has all the time.</returns>
    public float HealthIn(int fight) => IsHurt && fight % 2 == 0 ? LittleHealth : UsualHealth;

    public Build Learn(int skill) => this with { Skills = [.. Skills, skill] };

    /// <summary>Makes the player own just this.</summary>
    public void Equip()
    {
        HeroModel.Init(new HeroInfoNotify { CurHeroId = Hero, Hero = { new Hero { Id = Hero, Lv = Level } } });
        BagModel.Initialize(new PropsPack { Equipments = { new ItemEquip { Id = 1, ItemId = Weapon * 100 + WeaponQuality, Count = 1, State = 1, Level = Level } } });
    }

    public override string ToString() => $"{Hero} {Weapon} {IsHurt} {Runs} {string.Join(' ', Skills)}";
}
