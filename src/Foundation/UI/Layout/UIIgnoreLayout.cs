namespace Ironvale.Game;

/// <summary>Excludes its object from the parent's layout.</summary>
public sealed class UIIgnoreLayout : Component
{
    public static bool IsIgnoringLayout(Transform? transform) => transform?.Get<UIIgnoreLayout>() != null;
}
