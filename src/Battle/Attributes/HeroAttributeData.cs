namespace GameFramework;


/// <summary>The attributes of the player's hero, with all that the player owns.</summary>
public sealed class HeroAttributeData(int characterID) : EntityAttributeData(characterID);
