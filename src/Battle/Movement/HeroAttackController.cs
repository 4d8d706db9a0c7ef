namespace GameFramework;


/// <summary>Has the hero shoot at the nearest enemy it sees while it stands.</summary>
public sealed class HeroAttackController : AttackController
{
    public bool showTarget { get; set; } = true;
}
