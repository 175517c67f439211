using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>Drops bombs on an island that is being raided. A right click blows up what is under the pointer.</summary>
internal sealed class StageDirector : Behaviour
{
    public StageSet Set { get; set; } = null!;

    protected override void WhenStarted()
    {
        if (Set.IsRaided)
            Run(Raid());
    }

    protected override void EachFrame()
    {
        if (Pointer.Button(1).Down && Camera.Main?.ScreenRay(Pointer.Position).AtHeight(0) is { } place)
            Explode(place);
    }

    private IEnumerator Raid()
    {
        while (true)
        {
            Explode(new Vector3(Rng.Shared.Float(-6, 8), 0, Rng.Shared.Float(-19, -6)));
            yield return Wait.Seconds(Rng.Shared.Float(1.5f, 4));
        }
    }

    private void Explode(Vector3 place)
    {
        StageSet.Show("FX_Explosion", place + new Vector3(0, .3f, 0));
        StageSet.Show("FX_Footfall", place);
        StageSet.Show("FX_Scorch", place);
    }
}
