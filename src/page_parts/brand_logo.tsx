import { useState } from 'react';
import { appStore } from '../store';

/** A brand without the picture shows its name. */
export function BrandLogo({ picture }: { picture: string | undefined }) {
  const [missing, setMissing] = useState<string>();
  const name = appStore.driverDisplayName;
  if (!picture || missing === picture) return <span>{name}</span>;
  return <img src={picture} alt={name} onError={() => setMissing(picture)} />;
}
