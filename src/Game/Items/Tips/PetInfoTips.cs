namespace GameFramework;

/// <summary>A large tip about a pet: the frame alone.</summary>
public sealed class PetInfoTips : PropsTipsBase;
