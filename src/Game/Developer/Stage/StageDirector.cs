using System.Collections;
using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>Keeps the stage busy: guns look round and fire. A right click blows up what is under the pointer.</summary>
internal sealed class StageDirector : Behaviour
{
    public StageSet Set { get; set; } = null!;

    protected override void WhenStarted()
    {
        Run(Shoot());
        if (Set.IsRaided)
            Run(Raid());
    }

    protected override void EachFrame()
    {
        foreach (SceneObject gun in Set.Guns)
        {
            if (gun.Transform.FindDeep("bn_turret01") is { } turret)
                turret.LocalEuler = new Vector3(0, turret.LocalEuler.Y + 9 * Time.Step * MathF.Sin((float)Time.Now * .7f + gun.Id), 0);
        }

        if (Pointer.Button(1).Down && Camera.Main?.ScreenRay(Pointer.Position).AtHeight(0) is { } place)
            Explode(place);
    }

    private IEnumerator Shoot()
    {
        while (Set.Guns.Count > 0)
        {
            yield return Wait.Seconds(Rng.Shared.Float(.2f, .7f));
            SceneObject gun = Set.Guns[Rng.Shared.Int(0, Set.Guns.Count)];
            FXManager.Spawn(Resources.Find<Template>("FX_Muzzle"), gun.Transform.FindDeep("loc_muzzle01")!, child: false, autoLifetime: true);
        }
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
        Set.Island.Scorch(new Spot(new Vector2(place.X, place.Z), 1.4f));
    }
}
