namespace Ironvale.Game;

/// <summary>Measures units by their colliders.</summary>
public static class UnitLoader
{
    /// <summary>Radius on the ground and height.</summary>
    public static Vector2 CalculateExtents(Collider collider)
    {
        switch (collider)
        {
            case BoxCollider box:
                return new Vector2((box.Size.X + box.Size.Z) / 4, box.Size.Y);
            case CapsuleCollider capsule:
                return new Vector2(capsule.Radius, capsule.Height);
            default:
                Log.Warning($"UnitLoader.CalculateExtents() Collider {collider.Name} has unexpected type {collider.GetType().Name}");
                return Vector2.One;
        }
    }
}
