namespace Ironvale.Engine;

/// <summary>Sets a transform from the short names used in files: pos, turn, scale and those inside "rect".</summary>
internal sealed class TransformReader(ContentReader values)
{
    private const string ANCHOR = "rect.anchor";

    /// <summary>Maps short names to member names.</summary>
    private static readonly Dictionary<string, string> s_Members = new()
    {
        ["pos"] = nameof(Transform.LocalPosition),
        ["turn"] = nameof(Transform.LocalRotation),
        ["scale"] = nameof(Transform.LocalScale),
        ["rect.pivot"] = "Pivot",
        ["rect.pos"] = "AnchoredPosition",
        ["rect.size"] = "SizeDelta",
    };

    public void Set(Transform transform, PlannedValue value)
    {
        if (value.Member == ANCHOR)
            SetAnchor(transform, value.Value.AsFloats(2, 4));
        else if (s_Members.TryGetValue(value.Member, out string? member))
            values.Set(transform, member, value.Value, value.Scope);
        else
            throw value.Value.Error("A rectangle has anchor, pivot, pos and size");
    }

    /// <summary>[x, y] anchors to a point of the parent, [left, bottom, right, top] to an area; both as fractions of its size.</summary>
    private static void SetAnchor(Transform transform, float[] shares)
    {
        AuthoredType type = AuthoredType.Of(transform.GetType());
        type.Find("AnchorMin")!.Set(transform, new Vector2(shares[0], shares[1]));
        type.Find("AnchorMax")!.Set(transform, new Vector2(shares[^2], shares[^1]));
    }
}
