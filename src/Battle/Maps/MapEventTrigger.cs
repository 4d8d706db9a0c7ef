using Zelk.Physics;

namespace GameFramework;

public enum BattleMapEvent
{
    Demon = 0,
    Angle = 1,
    BattleRoll = 2,
}

/// <summary>Stands on a figure that offers the hero something, and shows the offer when the hero touches it.</summary>
public sealed class MapEventTrigger : Component, IContactListener
{
    [Authored] private BattleMapEvent mapEvent;

    void IContactListener.OnContactBegan(Contact contact)
    {
        if (BattleManager.HeroEntity is not { } hero || contact.Other.SceneObject != hero.SceneObject) return;
        SceneObject.SetActive(false);
        MapCreator.RemoveEntityFromPathFinding(SceneObject);
        if (mapEvent == BattleMapEvent.Angle) hero.RaiseMeetAngle();
        UISystem.Show(mapEvent switch
        {
            BattleMapEvent.Demon => "EventDemonUI",
            BattleMapEvent.Angle => "EventAngelUI",
            _ => "BattleRollUI",
        });
    }

    void IContactListener.OnContactEnded(Contact contact)
    {
    }
}
