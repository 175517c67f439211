using Ironvale.Game.Developer;

namespace Ironvale.Bench.Rates;

/// <summary>Drags and flings the map and a list, turns the wheel, and measures how far they move.</summary>
internal static class GestureTrial
{
    private const double DRAG_SECONDS = .4, COAST_SECONDS = 4;
    private const int ROWS = 200;

    public static void Run(RateTrial trial)
    {
        TopDownCameraManager rig = TopDownCameraManager.Get()!;
        trial.Run(8);
        Vector3 start = rig.Transform.Position;
        Fling(trial, new Vector2(700, 360), new Vector2(-300, 0));
        trial.Measures["camera pan"] = new Measure(Vector3.Distance(start, rig.Transform.Position));

        start = rig.Transform.Position;
        TopDownCameraManager.EnableScriptedAnimation();
        TopDownCameraManager.Pan(start + new Vector3(4, 0, 0), 3);
        trial.Run(.5);
        trial.Measures["scripted pan"] = new Measure(Vector3.Distance(start, rig.Transform.Position));
        trial.Run(4);

        float zoom = rig.ZoomShare;
        Input.Inject.Wheel(3);
        trial.Run(COAST_SECONDS);
        trial.Measures["wheel zoom"] = new Measure(Math.Abs(rig.ZoomShare - zoom));

        RectTransform menu = Kit.MakeMenu(Kit.AddCanvas("List"), "List", Align.Left, 200);
        for (int i = 0; i < ROWS; i++)
            Kit.AddChoice(menu, $"Row {i}", static () => { });
        trial.Run(.5);
        ScrollView list = menu.Object.GetAbove<ScrollView>()!;
        float top = list.Content!.LocalPosition.Y;
        Fling(trial, new Vector2(100, 200), new Vector2(0, 1000));
        trial.Measures["list fling"] = new Measure(list.Content.LocalPosition.Y - top);
    }

    /// <param name="trial">Where it happens.</param>
    /// <param name="from">Pixels from the lower left corner.</param>
    /// <param name="speed">Pixels per second.</param>
    private static void Fling(RateTrial trial, Vector2 from, Vector2 speed)
    {
        Input.Inject.Move(from);
        trial.Step();
        Input.Inject.Press();
        trial.Step();
        double start = Time.RealNow;
        trial.Run(DRAG_SECONDS, () => Input.Inject.Move(from + speed * (float)(Time.RealNow - start + 1.0 / trial.Rate)));
        Input.Inject.Release();
        trial.Run(COAST_SECONDS);
    }
}
