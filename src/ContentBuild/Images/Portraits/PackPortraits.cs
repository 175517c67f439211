using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Models.Store;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>
/// Provides the sprites of the store's packs: their still lifes, and each hero and other final prize of a locker, on a pedestal and close up.
/// </summary>
public sealed class PackPortraits : IAssetSource
{
    private const float HERO_FACING = 160;

    private const int PACK_WIDTH = 340;

    private const string BUNDLE = "sprites/storeitems", HERO = "Hero_", FIGURE = "_Inv01";

    /// <summary>Final prizes that are no heroes, and how each is turned towards the camera.</summary>
    private static readonly Dictionary<string, float> s_Prizes = new() { ["Sea_Kettle"] = 138, ["Veh_Handshake"] = 208 };

    /// <summary>The height of their frames in the store as a multiple of the width.</summary>
    private static readonly (string End, float Frame)[] s_CloseUps =
        [(Game.SpriteLoader.WIDE_CLOSE_UP, .75f), (Game.SpriteLoader.TALL_CLOSE_UP, 1.2f)];

    public static bool CanShow(string prize) => prize.StartsWith(HERO, StringComparison.Ordinal) || s_Prizes.ContainsKey(prize);

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        Dictionary<string, string> versions = ModelVersions.Find(work);
        foreach (ModelRecipe pack in StorePacks.All)
            yield return Take(pack.Name, $"{Portrait.GetVersion(pack)} {PACK_WIDTH}", () => new Portrait(pack) { Width = PACK_WIDTH }.Filling());
        foreach (ModelRecipe figure in ModelCatalogue.All.Where(static recipe => recipe.Name.EndsWith(FIGURE, StringComparison.Ordinal)))
        {
            string card = figure.Name[..^FIGURE.Length];
            if (!CanShow(card))
                continue;
            float facing = s_Prizes.GetValueOrDefault(card, HERO_FACING);
            yield return Take("Bundle_" + card, $"{versions[figure.Name]} {facing} framed", () => Stand(figure, facing).OnPedestal());
            foreach ((string end, float frame) in s_CloseUps)
            {
                string version = $"{versions[figure.Name]} {facing} {frame} in full";
                yield return Take("Bundle_" + card + end, version, () => Stand(figure, facing).CloseUp(frame));
            }
        }
    }

    /// <summary>The locker's card is the largest of the store.</summary>
    private static Portrait Stand(ModelRecipe prize, float facing) => new(prize, facing: facing) { Width = 640 };

    private static AssetFile Take(string image, string version, Func<byte[]> paint) =>
        new(BUNDLE, image + ".png", $"{version} {Portrait.VERSION}", paint) { Source = $"the image {image}" };
}
