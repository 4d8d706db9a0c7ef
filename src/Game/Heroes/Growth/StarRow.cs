namespace GameFramework;

/// <summary>Rows of stars and other marks, of which as many show as were reached.</summary>
public static class StarRow
{
    extension(SceneObject row)
    {
        public void ShowFirst(int count)
        {
            var place = 0;
            foreach (var mark in row.Transform.Children)
                mark.SceneObject.SetActive(place++ < count);
        }

        /// <summary>The same for stars that also mark the next one.</summary>
        public void ShowStars(int count)
        {
            var place = 0;
            foreach (var mark in row.Transform.Children)
                if (mark.SceneObject.GetComponent<RingStarItem>() is { } star)
                    star.SetIsActivation(place < count, place++ == count);
        }
    }
}
