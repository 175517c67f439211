namespace Ironvale.Rules;

/// <summary>The store page of a building; only Defense and Support have one.</summary>
public enum BuildingClass
{
    None,
    Economy,
    Defense,
    Support,
}
