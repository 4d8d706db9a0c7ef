using Zelk.Physics;

namespace GameFramework;

/// <summary>Hurts the hero each time it steps in. Who flies doesn't, and bullets pass.</summary>
public class EntityObstacleTrap : PauseObject, IContactListener
{
    void IContactListener.OnContactBegan(Contact contact) => OnTriggerEnter(contact.Other);

    void IContactListener.OnContactEnded(Contact contact)
    {
    }

    protected virtual void OnTriggerEnter(Collider other)
    {
        if (BattleManager.HeroEntity is { isFlying: false } hero && other.SceneObject == hero.SceneObject) Hurt(hero);
    }

    /// <summary>Deals what every trap costs: a share of the hero's health.</summary>
    internal static void Hurt(EntityBase hero) => GameLogic.SendHit_Trap(hero, -(long)GameConfig.GetTrapDamange(hero.entityData.MaxHP));
}
