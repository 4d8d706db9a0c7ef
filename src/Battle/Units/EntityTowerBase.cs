namespace GameFramework;


/// <summary>A tower, which stands where the map put it. What it does comes from its row, its weapons and its skills.</summary>
public class EntityTowerBase : EntityAIBase;
