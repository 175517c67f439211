/*
 * Turns keys, clicks, drags and the wheel into steps for the matrix. Steps aimed at the ground or
 * a building search for their point twice, once in CanTake and again in Take, so the point fits
 * the scene of that moment and a null makes the step impossible. Drag and ToScreen also serve
 * MovesRun, which drags buildings between world positions.
 */
namespace Ironvale.Bench.Play;

/// <summary>What the player does with keys and pointer, wherever they are.</summary>
internal static class Gestures
{
    public static Step Escape { get; } = new(static tester => tester.Controls.Press(Key.Escape));

    public static Step ClickGround { get; } = new(static tester => tester.Controls.Click(Ground!.Value), static () => Ground != null);

    public static Step ClickBuilding { get; } = new(static tester => tester.Controls.Click(Building!.Value), static () => Building != null);

    /// <summary>Hits the veil behind a popup.</summary>
    public static Step ClickCorner { get; } = new(static tester => tester.Controls.Click(new Vector2(4, 4)));

    public static Step DoubleClick { get; } = new(static tester =>
    {
        // Only the second click goes through Controls; no FinishInput or idling is asked for
        // between the two.
        Input.Inject.Click(Centre);
        tester.Controls.Click(Centre);
    });

    public static Step Pan { get; } = new(static tester => Drag(tester, Ground!.Value, Ground.Value + new Vector2(-120, 60)), static () => Ground != null);

    public static Step Wheel { get; } = new(static tester =>
    {
        Input.Inject.Move(Centre);
        Input.Inject.Wheel(-6);
        tester.Controls.FinishInput();
    });

    public static Step Resize { get; } = new(static tester =>
    {
        (int width, int height) = (Display.Width, Display.Height);
        // The old size is read first, so the display can return to it after one second.
        Display.Resize(960, 540);
        tester.Controls.Idle(1);
        Display.Resize(width, height);
    });

    private static Vector2 Centre => new Vector2(Display.Width, Display.Height) / 2;

    private static Vector2? Ground => BaseSteps.FindFreeGround(BaseSteps.Buildings.Find(BaseSteps.IsTurret)) is { } place ? ToScreen(place) : null;

    /// <summary>
    /// The cast makes FirstOrDefault give null when nothing is found; a plain Vector2 would give
    /// (0, 0), which looks like a real point.
    /// </summary>
    private static Vector2? Building => ClickTarget.FindInWorld()
        .Where(static target => target.Object.Get<BuildingUnitPlayerBase>() is { } unit
            && unit.PlayerBuilding != PlayerBaseMoveManager.Instance?.SelectedBuilding)
        .Select(static target => (Vector2?)target.Point).FirstOrDefault();

    /// <summary>
    /// Without release the pointer stays held, and steps made from a path can't be taken until it
    /// is let go.
    /// </summary>
    public static void Drag(Tester tester, Vector2 from, Vector2 to, bool release = true)
    {
        const int STEPS = 8;
        Input.Inject.Move(from);
        Input.Inject.Press();
        // Nine moves: step 0 repeats the start after the press and step 8 lands exactly on the
        // end. Pan's (-120, 60) becomes moves of (-15, 7.5).
        for (int step = 0; step <= STEPS; step++)
            Input.Inject.Move(Vector2.Lerp(from, to, (float)step / STEPS));
        if (release)
            Input.Inject.Release();
        tester.Controls.FinishInput();
    }

    public static Vector2 ToScreen(Vector3 place)
    {
        Vector3 pixel = BraskUtil.GetMainCamera()!.ToScreen(place);
        return new Vector2(pixel.X, pixel.Y);
    }
}
