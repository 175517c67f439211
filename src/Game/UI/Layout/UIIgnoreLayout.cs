namespace Ironvale.Game;

/// <summary>Keeps its object out of the layout above it.</summary>
public sealed class UIIgnoreLayout : Component
{
    public static bool IsIgnoringLayout(Transform? transform) => transform?.Get<UIIgnoreLayout>() != null;
}
