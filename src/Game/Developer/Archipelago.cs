/*
 * Opens the world map on made-up data: Open sets the mode, deactivates the client RPC and fills a
 * wallet, then Loader brings in the shared scene and hands the map a response built here.
 */
using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>The world map of a player with the highest headquarters, without HUD and server.</summary>
internal sealed class Archipelago : IDeveloperScene
{
    public void Open()
    {
        GameFlowManager.SimulateMode(GameMode.WorldMap);
        GameClientRPC.Instance?.Deactivate();
        World.Create("Wallet").Add<PlayerWallet>().InitWithJson(Json.Write(Base.MakePlayer(Faction.Brask)));
        World.Create(nameof(Loader)).Add<Loader>();
    }

    private sealed class Loader : Behaviour
    {
        protected override void WhenStarted() => Run(Load());

        private static IEnumerator Load()
        {
            yield return Scenes.Load("Shared", additive: true);
            WorldMapManager map = World.Copy(Resources.Find<Template>(nameof(Archipelago))!).Get<WorldMapManager>()!;
            // Takes the highest radar level of any tunable row, so the map is not held back by a
            // lower one.
            map.ServerResponse(new InvasionLoadResponse { radarLevel = MapTunableDB.Instance.GetValues().Max(static row => row.RadarLevel), trophies = new int[2] });
            map.SetNewOpponentCost(0);
            yield return TestRange.FinishLoading();
        }
    }
}
