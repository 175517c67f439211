using System.Numerics;

namespace Ironvale.Rules;

/// <summary>A building and where its middle stands on the ground.</summary>
public readonly record struct PlacedBuilding(BuildingData Row, Vector3 Position);
