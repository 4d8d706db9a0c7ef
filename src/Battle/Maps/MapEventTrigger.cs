using Zelk.Physics;

namespace GameFramework;

public enum BattleMapEvent
{
    Demon = 0,
    Angle = 1,
    BattleRoll = 2,
}

/// <summary>Stands on a figure that offers the hero something, and tells when the hero touches it.</summary>
public sealed class MapEventTrigger : Component, IContactListener
{
    [Authored] private BattleMapEvent mapEvent;

    void IContactListener.OnContactBegan(Contact contact)
    {
        if (BattleManager.HeroEntity is not { } hero || contact.Other.SceneObject != hero.SceneObject) return;
        SceneObject.SetActive(false);
        MapCreator.RemoveEntityFromPathFinding(SceneObject);
        if (mapEvent == BattleMapEvent.Angle) hero.RaiseMeetAngle();
        BattleManager.MeetVisitor(mapEvent);
    }

    void IContactListener.OnContactEnded(Contact contact)
    {
    }
}
