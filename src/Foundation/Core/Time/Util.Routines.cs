using System.Collections;

namespace Ironvale.Game.Core;

/// <summary>Timed routines for the UI; the caller runs them on a component.</summary>
public static partial class Util
{
    /// <summary>Fades in real time, so also while the game is paused.</summary>
    /// <param name="startAlpha">Negative to start from the alpha of the last element.</param>
    public static IEnumerator Fade(Transform toFade, float alpha, float fadeTime, float startAlpha = -1, Action<float>? didSetAlpha = null)
    {
        if (startAlpha < 0)
            startAlpha = toFade.Object.GetAllBelow<Graphic>(inactive: true).LastOrDefault()?.Color.A ?? alpha;
        yield return Progress(static () => Time.RealNow, fadeTime, progress =>
        {
            float current = Maths.Lerp(startAlpha, alpha, progress);
            SetAlphaRecursively(toFade, current);
            didSetAlpha?.Invoke(current);
        });
    }

    public static void SetAlphaRecursively(Transform transform, float alpha)
    {
        foreach (Graphic graphic in transform.Object.GetAllBelow<Graphic>(inactive: true))
            graphic.Color = graphic.Color.WithAlpha(alpha);
    }

    /// <summary>Reports a progress from 0 to 1 once a frame, in game time.</summary>
    public static IEnumerator DoForDuration(float duration, Action<float>? onProgress, Action? onComplete = null)
    {
        yield return Progress(static () => Time.Now, duration, onProgress);
        onComplete?.Invoke();
    }

    private static IEnumerator Progress(Func<double> clock, float duration, Action<float>? onProgress)
    {
        for (double start = clock(); clock() - start < duration;)
        {
            onProgress?.Invoke((float)(clock() - start) / duration);
            yield return null;
        }

        onProgress?.Invoke(1);
    }
}
