using System.Globalization;

namespace Ironvale.Engine;

/// <summary>Resolves the targets of a walk: objects by path, window points and ground points.</summary>
public static class WalkTargets
{
    private const string GROUND = "world:";

    /// <summary>Returns the first visible match.</summary>
    public static SceneObject? Find(string path) => World.FindAll(path).FirstOrDefault(IsVisible);

    /// <summary>Returns pixels from the lower left corner, or null while the target can't receive the pointer.</summary>
    /// <param name="target">A path, "x,y" or "world:x,z".</param>
    /// <param name="isDrop">Accepts a ground point under the UI, which doesn't end a drag that is under way.</param>
    /// <param name="reason">Why the result is null.</param>
    public static Vector2? PointOf(string target, bool isDrop, out string reason)
    {
        reason = "";
        if (target.StartsWith(GROUND) && Pair(target[GROUND.Length..]) is { } ground)
            return OnScreen(new Vector3(ground.X, 0, ground.Y), isDrop, out reason);
        if (Pair(target) is { } pixel)
            return new Vector2(pixel.X, Display.Height - pixel.Y);
        if (Find(target) is { } thing)
            return PointOf(thing, out reason);
        reason = $"{target} was not found";
        return null;
    }

    /// <summary>Scrolls the object into view if necessary.</summary>
    public static Vector2? PointOf(SceneObject thing, out string reason) =>
        thing.Transform is RectTransform rect ? OnCanvas(rect, out reason) : InWorld(thing, out reason);

    private static bool IsVisible(SceneObject thing)
    {
        for (Transform? above = thing.Transform; above != null; above = above.Parent)
        {
            if (above is RectTransform { Group.Alpha: <= 0 })
                return false;
        }

        return thing.ActiveInTree;
    }

    private static Vector2? Pair(string text)
    {
        if (text.Split(',') is not [var first, var second]
            || !float.TryParse(first, CultureInfo.InvariantCulture, out float x)
            || !float.TryParse(second, CultureInfo.InvariantCulture, out float y))
            return null;
        return new Vector2(x, y);
    }

    private static Vector2? OnCanvas(RectTransform rect, out string reason)
    {
        reason = "";
        rect.Object.GetAbove<ScrollView>()?.Show(rect);
        Vector2 point = rect.ScreenRect.Center;
        if (rect.Canvas is { } canvas && PointerEvents.IsIgnored(canvas, point))
        {
            reason = $"{rect.Object.Path} is ignoring input while it opens or closes";
            return null;
        }

        SceneObject? hit = PointerEvents.Find(point);
        if (hit != null && (hit.Transform.IsBelow(rect) || rect.IsBelow(hit.Transform)))
            return point;
        reason = hit == null ? $"{rect.Object.Path} doesn't receive pointer input" : $"{rect.Object.Path} is covered by {hit.Path}";
        return null;
    }

    private static Vector2? InWorld(SceneObject thing, out string reason) =>
        OnScreen(thing.GetBelow<Renderer>() is { } renderer ? renderer.Bounds.Center : thing.Transform.Position, isDrop: false, out reason);

    private static Vector2? OnScreen(Vector3 place, bool isDrop, out string reason)
    {
        reason = Camera.Main == null ? "no camera renders the world" : "this point is outside the window";
        if (Camera.Main?.ToScreen(place) is not { Z: > 0 } pixel)
            return null;
        var point = new Vector2(pixel.X, pixel.Y);
        if (!isDrop && PointerEvents.Find(point) is { } cover)
        {
            reason = $"this point is covered by {cover.Path}";
            return null;
        }

        return new Rect(0, 0, Display.Width, Display.Height).Contains(point) ? point : null;
    }
}
