namespace GameFramework;

/// <summary>The attributes of a ring, a row each.</summary>
public static class RingAttrRows
{
    extension(SceneObject rows)
    {
        /// <param name="now">What the ring brings.</param>
        /// <param name="next">What it will bring after the next step; none at the last.</param>
        public void ShowAttributes(IDIntValue[]? now, IDIntValue[]? next)
        {
            var place = 0;
            foreach (var child in rows.Transform.Children)
            {
                if (child.SceneObject.GetComponent<RingAttrItem>() is not { } row) continue;
                var i = place++;
                row.SceneObject.SetActive(i < now?.Length);
                if (i >= now?.Length || now == null) continue;
                row.RefreshCurAttr(now[i].id, now[i].value);
                var hasNext = i < next?.Length;
                row.RefreshNextAttr(hasNext, hasNext ? next![i].id : 0, hasNext ? next![i].value : 0);
            }
        }
    }
}
