/*
 * Draws the crate of one tier, counted from 1. Show derives two scales from the tier: a metal that
 * changes every three tiers and sets colour and glow, and a climb that sets the size and rises
 * with each tier up to the tenth. The crate and tier then go on to each CrateGain.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The crate of a tier: it grows and shines more from tier to tier, and lists what it gains.</summary>
public sealed class TierCrate : Behaviour
{
    private const int TIERS_PER_METAL = 3;

    private const float SMALLEST = .74f, LARGEST = 1.12f;

    /// <summary>The colours of the tiers' shields.</summary>
    private static readonly Color[] s_Metals = [Color.Parse("D98E4C"), Color.Parse("C3DCEC"), Color.Parse("FFC63A"), Color.Parse("C79BFF")];

    [Authored] public Image? Picture { get; private set; }
    [Authored] public Image? Light { get; private set; }

    /// <summary>From the first golden tier on.</summary>
    [Authored] public Image? Rays { get; private set; }
    [Authored] public Text? NameText { get; private set; }
    [Authored] public CrateGain[] Gains { get; private set; } = [];

    public void Show(CargoShipmentContents crate, int tier)
    {
        // Tiers 1 to 3 give 0, 4 to 6 give 1, 7 to 9 give 2, and from 10 on the cap holds the last
        // colour.
        int metal = Math.Min((tier - 1) / TIERS_PER_METAL, s_Metals.Length - 1);
        float share = metal / (s_Metals.Length - 1f);
        Object.Active = true;
        Picture!.Sprite = SpriteLoader.GetCargoImageFromGrade(crate.m_CoreID);
        // The cast avoids whole-number division: tier 4 gives 3 / 9 = 0.33 and a scale of about
        // 0.87, where integers would give 0.
        float climb = Maths.Clamp01((tier - 1) / (float)(TIERS_PER_METAL * (s_Metals.Length - 1)));
        Picture.Transform.LocalScale = Vector3.One * Maths.Lerp(SMALLEST, LARGEST, climb);
        Light!.Color = s_Metals[metal] with { A = Maths.Lerp(.35f, .8f, share) };
        Rays!.Object.Active = metal >= 2;
        Rays.Color = s_Metals[metal] with { A = Maths.Lerp(0, .5f, share) };
        LocUtil.LocalizeAndAssignText(NameText, crate.Title);
        foreach (CrateGain gain in Gains)
            gain.Show(crate, tier);
    }
}
