namespace Zelk.Physics;

/// <summary>Both sides of a contact, seen from the one that is told.</summary>
public readonly record struct Contact(Collider Own, Collider Other)
{
    public bool IsTrigger => Own.IsTrigger || Other.IsTrigger;
}

/// <summary>A component that hears when its object's colliders, or those of its body, begin and end to touch others. Anything may be done inside.</summary>
public interface IContactListener
{
    void OnContactBegan(Contact contact);

    void OnContactEnded(Contact contact);
}
